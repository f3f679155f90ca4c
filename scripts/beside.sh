#!/usr/bin/env bash
# ./test --beside REVISION: what has changed since then, for whoever looks through it. Builds that revision in a folder
# of its own and plays all scripts in both. Tells after which lines the screen looks otherwise, with pictures of both,
# and which changed lines of code no test has reached.
. "$(dirname "${BASH_SOURCE[0]}")/build.sh"
revision=$(git -C "$root" rev-parse --verify "$1^{commit}")
before=$root/build/before now=$root/build/beside
changes=(git -C "$root" diff --relative "$revision" -- abi app clientdll engine game server)

# Both play into one folder: first that revision, then what is here, then the former again where they differ.
export BESIDE=$now/looks
play_before() { "$before/test" --gtest_filter="$1" >/dev/null || true; }

rm -rf "$BESIDE"
git -C "$root" worktree prune
[ -d "$before" ] || git -C "$root" worktree add --quiet --detach "$before" "$revision"
git -C "$before" checkout --quiet --detach "$revision"
play_before 'Journeys.*'

# Only folders with changes count what is reached. A test's process ends in a hurry, and is told to write it down.
folders=$("${changes[@]}" --name-only | xargs -r dirname | sort -u | paste -sd';')
quietly cmake -S "$root" -B "$now" -G Ninja -DCMAKE_BUILD_TYPE=Release -DCOUNTED="$folders"
find "$now" -name '*.gcda' -delete
build Release build/beside tests
(cd "$root" && "$now/tests" | tail -n 1)
