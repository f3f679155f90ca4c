# Sourced by test: what has changed since a revision, for whoever looks through it. All scripts are played there and here.
# Tells after which lines the screen looks otherwise, with pictures of both, and which changed lines no test has reached.
revision=$(git -C "$root" rev-parse --verify "$1^{commit}")
before=$root/build/before now=$root/build/beside
changes=(git -C "$root" diff --unified=0 "$revision" -- abi clientdll engine game server)

# Both play into one folder: first that revision, then what is here, and the former once more for its pictures.
export BESIDE=$now/looks
rm -rf "$BESIDE"
git -C "$root" worktree prune
[ -d "$before" ] || git -C "$root" worktree add --quiet --detach "$before" "$revision"
git -C "$before" checkout --quiet --detach "$revision"
"$before/test" --gtest_filter='Journeys.*' >/dev/null || true
[ -d "$BESIDE" ] || { echo "$1 can't be laid beside others yet." >&2; exit 1; }

folders=$("${changes[@]}" --name-only | xargs -r dirname | sort -u | paste -sd';')
quietly cmake -S "$root" -B "$now" -G Ninja -DCMAKE_BUILD_TYPE=Release -DCOUNTED="$folders"
find "$now" -name '*.gcda' -delete
build Release build/beside tests
(cd "$root" && "$now/tests" | tail -n 1)

# Each place is told once, however many scripts show it: SCRIPT, PICTURE, LINE, PLACES...
differences=$(cd "$BESIDE" && find . -name differences | sort | xargs -r awk -F'\t' '
  { new = ""; for (i = 3; i <= NF; ++i) if (!seen[$i]++) new = new FS $i }
  new { sub(/^\.\//, "", FILENAME); sub(/\/differences$/, "", FILENAME); print FILENAME FS $1 FS $2 new }')
scripts=$(cut -f1 <<<"$differences" | sed 's/\..*//' | sort -u | sed 's/^/Journeys./' | paste -sd:)
[ -z "$scripts" ] || "$before/test" --gtest_filter="$scripts" >/dev/null || true
