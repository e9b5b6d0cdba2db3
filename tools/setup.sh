# Sourced by ./play, ./test and others: installs missing packages (once), and defines the function `build` and
# `build_folder`, the name of the folder to build in.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

# Each compiler has a folder of its own: `CXX=clang++-16 ./test` builds in build-clangxx-16.
compiler=${CXX:-}
compiler=${compiler##*/}
build_folder=build${compiler:+-${compiler//+/x}}

packages=(
  abcmidi
  ccache
  cmake
  fonts-noto-cjk
  g++
  libbenchmark-dev
  libcurl4-openssl-dev
  libfluidsynth3
  libfmt-dev
  libfreetype-dev
  libgmock-dev
  libgtest-dev
  libpugixml-dev
  libsdl2-dev
  libsdl2-image-dev
  libsdl2-mixer-dev
  libsqlite3-dev
  libssl-dev
  mold
  ninja-build
  opencc
  pkg-config
  timgm6mb-soundfont
  xvfb
  zlib1g-dev
)

# Reads names of packages and prints the oldest Boost that is new enough. Each release of the system offers other ones.
choose_boost() {
  sed -En 's/^libboost1\.([0-9]+)-dev$/\1/p' | sort -n | awk '$1 >= 81 && !found++ { print "libboost1." $1 "-dev" }'
}

install_missing() {
  local missing=() boost
  for package in "${packages[@]}"; do
    [ "$(dpkg-query -W -f='${Status}' "$package" 2>/dev/null)" = "install ok installed" ] || missing+=("$package")
  done
  boost=$(dpkg-query -W -f='${Status} ${Package}\n' 'libboost1.*-dev' 2>/dev/null |
    sed -n 's/^install ok installed //p' | choose_boost) || true
  [ -n "$boost" ] || missing+=(boost)
  [ ${#missing[@]} -gt 0 ] || return 0
  echo "Installing what the game needs (once): ${missing[*]}"
  local root=()
  if [ "$(id -u)" -ne 0 ]; then
    command -v sudo >/dev/null || { echo "Please install these packages as root, then start again."; exit 1; }
    root=(sudo)
  fi
  "${root[@]}" apt-get update -qq
  if [ -z "$boost" ]; then
    boost=$(apt-cache pkgnames libboost1. | choose_boost)
    [ -n "$boost" ] || { echo "The game needs Boost 1.81 or newer, and this system offers none."; exit 1; }
    missing[-1]=$boost
  fi
  DEBIAN_FRONTEND=noninteractive "${root[@]}" apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# True if there is a build that can't be renewed, because the checkout can't be written to. It is used as it is.
is_settled() { [ -f "$1/bin/qel" ] && { [ ! -w . ] || [ ! -w "$1" ]; }; }

# build FOLDER [cmake options...] -- [targets...]: builds these targets, or all.
build() {
  local folder=$1 options=()
  ! is_settled "$folder" || return 0
  shift
  while [ $# -gt 0 ] && [ "$1" != "--" ]; do options+=("$1"); shift; done
  [ $# -eq 0 ] || shift
  local quiet=--quiet
  if [ ! -f "$folder/bin/qel" ]; then
    echo "First build: this takes a few minutes."
    quiet=
  fi
  cmake -S . -B "$folder" -G Ninja "${options[@]}" >"$folder.log" 2>&1 || { cat "$folder.log"; exit 1; }
  rm -f "$folder.log"
  ninja -C "$folder" ${JOBS:+-j "$JOBS"} $quiet "$@"
}

is_settled "$build_folder" || install_missing
