# Sourced by test: what has changed since a revision, for whoever looks through it. All scripts are played there and here.
# Tells after which lines the screen looks otherwise, with pictures of both, and which changed lines no test has reached.
revision=$(git -C "$root" rev-parse --verify "$1^{commit}")
before=$root/build/before now=$root/build/beside
# New files count as well: a copy of git's index gets to know them.
changes() {
  local -x GIT_INDEX_FILE=$now/index
  cp "$(git -C "$root" rev-parse --absolute-git-dir)/index" "$GIT_INDEX_FILE"
  git -C "$root" add --intent-to-add .
  git -C "$root" diff "$1" "$revision" -- abi clientdll engine game server
}

# Both play into one folder: first that revision, then what is here, and the former once more for its pictures.
export BESIDE=$now/looks
# In a project that was moved, both are made anew.
its_git() { git -C "$1" rev-parse --path-format=absolute --git-common-dir 2>/dev/null; }
[ "$(its_git "$before")" = "$(its_git "$root")" ] || rm -rf "$before"
drop_moved build/beside
rm -rf "$BESIDE"
git -C "$root" worktree prune
[ -d "$before" ] || git -C "$root" worktree add --quiet --detach "$before" "$revision"
git -C "$before" checkout --quiet --detach "$revision"
"$before/test" --gtest_filter='Journeys.*' >/dev/null || true
[ -d "$BESIDE" ] || { echo "$1 can't be laid beside others yet." >&2; exit 1; }

folders=$(changes --name-only | xargs -r dirname | sort -u | paste -sd';')
quietly cmake -S "$root" -B "$now" -G Ninja -DCMAKE_BUILD_TYPE=Release -DCOUNTED="$folders"
find "$now" -name '*.gcda' -delete
build Release build/beside tests
(cd "$root" && "$now/tests" | grep -E '^FAILED |^[0-9]+ passed') || true

# Each place is told once, however many scripts show it. A line has script, picture, the script's line, and places.
differences=$(cd "$BESIDE" && find * -name differences | sort | xargs -r awk -F'\t' '
  { new = ""; for (i = 3; i <= NF; ++i) if (!told[$i]++) new = new (new ? ", " : "") $i }
  new { print substr(FILENAME, 1, length(FILENAME) - length("/differences")) FS $1 FS $2 FS new }')
if [ -z "$differences" ]; then
  echo "The screen looks the same after each line."
else
  scripts=$(sed -E 's/[./].*//; s/^/Journeys./' <<<"$differences" | uniq | paste -sd:)
  "$before/test" --gtest_filter="$scripts" >/dev/null || true
  cut -f1,3,4 <<<"$differences"
  echo "Both pictures of each: build/beside/looks/index.html"
fi
{
  echo '<!doctype html><meta charset="utf-8"><style>img { width: 49.5%; }</style>'
  sed -E 's/&/\&amp;/g; s/</\&lt;/g' <<<"$differences" | awk -F'\t' '$1 {
    picture = $1 "/" $2
    print "<h3>" $1 ": " $3 "</h3><p>" $4 "<br><img src=\"" picture "-before.png\"> <img src=\"" picture "-after.png\">" }'
} >"$BESIDE/index.html"

echo "Changed lines that no test has reached:"
changes --unified=0 | awk '
  /^\+\+\+ / { file = substr($2, 3) }
  /^@@/ { split(substr($3, 2) ",1", at, ","); for (i = 0; i < at[2]; ++i) print file ":" at[1] + i }' >"$now/changed"
(cd "$now" && find . -name '*.gcno' -exec gcov --stdout {} + 2>/dev/null) | awk -F: -v root="$root/" '
  NR == FNR { changed[$0]; next }
  $3 == "Source" { file = index($4, root) == 1 ? substr($4, length(root) + 1) : $4; next }
  # The later lines of a statement may have no count of their own.
  { line = file ":" $2 + 0; if (!goesOn || $1 !~ /-/) count = $1 }
  { code = $0; sub(/ *(\/\/.*)?$/, "", code); goesOn = code !~ /[:;{}]$/ }
  !(line in changed) || count ~ /-/ { next }
  count ~ /[#=*]/ { missed[line] = $0; next }  # *: a part of the line
  { reached[line] }
  END { for (line in missed) if (!(line in reached)) print line missed[line] }' "$now/changed" - |
  sed -E 's/ +[=#0-9*]+:[ 0-9]+:/: /' | sort -V
