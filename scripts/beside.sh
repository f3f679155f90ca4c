# Sourced by test: plays all scripts at a revision and here. Where the screen looks otherwise, both pictures lie side by side.
before=$root/build/before
export BESIDE=$root/build/beside
its_git() { git -C "$1" rev-parse --path-format=absolute --git-common-dir 2>/dev/null; }
[ "$(its_git "$before")" = "$(its_git "$root")" ] || rm -rf "$before"  # the project was moved
rm -rf "$BESIDE"
git -C "$root" worktree prune
revision=$(git -C "$root" rev-parse --verify "$1^{commit}")
[ -d "$before" ] || git -C "$root" worktree add --quiet --detach "$before" "$revision"
git -C "$before" checkout --quiet --detach "$revision"

# First that revision, then what is here, and the former once more for its pictures.
"$before/test" --gtest_filter='Journeys.*' >/dev/null || true
[ -d "$BESIDE" ] || { echo "$1 can't be laid beside others yet." >&2; exit 1; }
"$root/test" | grep -E '^FAILED |^[0-9]+ passed' || true
cd "$BESIDE"
differences=$(find . -name differences | sort)
[ -z "$differences" ] || "$before/test" --gtest_filter='Journeys.*' >/dev/null || true

# Each place is told once, however many scripts show it. A line has picture, the script's line, and places.
awk -F'\t' -v page=index.html '
  BEGIN { print "<!doctype html><meta charset=\"utf-8\"><style>img { width: 49.5%; }</style>" >page }
  {
    new = ""
    for (i = 3; i <= NF; ++i) if (!told[$i]++) new = new "  " $i
    if (!new) next
    script = substr(FILENAME, 3, length(FILENAME) - length(".//differences"))
    print line = script ": " $2 new
    gsub(/</, "\\&lt;", line)
    print "<p>" line "<br><img src=\"" script "/" $1 "-before.png\"> <img src=\"" script "/" $1 "-after.png\">" >page
  }
  END { print NR ? "Both pictures of each: build/beside/index.html" : "The screen looks the same after each line." }
' $differences /dev/null
