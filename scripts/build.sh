# Sourced by run and test: installs what is missing, and builds.
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

# Everything that the project takes from Debian.
packages=(
  g++ lld cmake ninja-build ccache pkg-config
  libsdl2-dev libsdl2-ttf-dev libsdl2-image-dev libsdl2-mixer-dev libvorbis-dev libpng-dev libwebp-dev
  libfluidsynth-dev fluidr3mono-gm-soundfont
  nlohmann-json3-dev libpugixml-dev
  libcurl4-openssl-dev libarchive-dev libssl-dev
  libgtest-dev libclang-rt-dev libbenchmark-dev
  fonts-migmix fonts-kouzan-mouhitsu fonts-wqy-zenhei fonts-noto-color-emoji
)

# Lets checkouts and build folders side by side share what they compiled.
export CCACHE_BASEDIR=${root%/*} CCACHE_NOHASHDIR=1 CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_INODECACHE=1
# Our precompiled headers count as other ones when only a comment has changed (#pragma once), so ccache compares
# them as they are written, not as they are preprocessed.
export CCACHE_DEPEND=1

# Runs a command and shows what it said only when it fails.
quietly() {
  local said
  said=$("$@" 2>&1 </dev/null) || { echo "$said" >&2; return 1; }
}

install_missing() {
  local missing as_root=
  missing=$(comm -23 <(printf '%s\n' "${packages[@]}" | sort) \
    <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort))
  [ -n "$missing" ] || return 0
  echo "Installing" $missing >&2
  [ "$(id -u)" = 0 ] || as_root=sudo
  # While another program installs something, this waits.
  local apt="apt-get -o DPkg::Lock::Timeout=600 -o Acquire::Retries=3"
  quietly $as_root $apt update
  quietly $as_root env DEBIAN_FRONTEND=noninteractive $apt install -y --no-install-recommends $missing
}

# As many compiles at once as there are cores, and memory at 0.7 GB each.
jobs() {
  awk -v cores="$(nproc)" '/^MemAvailable/ { n = int($2 / 700000); print n < 1 ? 1 : n < cores ? n : cores }' \
    /proc/meminfo
}

# On a terminal ninja tells how far it is in one line, which is written over and gone at the end; elsewhere it says
# only what goes wrong.
build_with_ninja() {
  [ -t 2 ] || { ninja --quiet "$@" >&2; return; }
  local line
  NINJA_STATUS='%f of %t built: ' ninja "$@" 2>&1 | while IFS= read -r line; do
    case $line in
      *' of '*' built: '*) printf '\r\033[K%s' "${line%%:*}" ;;
      '-- '* | 'ninja: Entering'* | 'ninja: no work'*) ;;
      *) printf '\r\033[K%s\n' "$line" ;;
    esac
  done >&2
  printf '\r\033[K' >&2
}

# A build folder that was copied or moved still means the old place.
drop_moved() {
  grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$root" "$root/$1/CMakeCache.txt" || rm -rf "${root:?}/$1"
}

# build Release FOLDER TARGET: what that needs, into that folder.
build() {
  install_missing
  drop_moved "$2"
  [ -f "$root/$2/build.ninja" ] || quietly cmake -S "$root" -B "$root/$2" -G Ninja -DCMAKE_BUILD_TYPE="$1"
  build_with_ninja -C "$root/$2" -j "$(jobs)" "$3"
}
