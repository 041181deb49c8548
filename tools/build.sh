# What play, check and bench share: the packages that the game is made with, and the build. Sourced by them.
cd "$(dirname "${BASH_SOURCE[0]}")/.." || exit

packages=(
  cmake ninja-build ccache libmimalloc2.0 mold clang-19 pkg-config
  libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev libbox2d-dev nlohmann-json3-dev
  libzstd-dev libcurl4-openssl-dev libssl-dev libicu-dev libxml2-dev ca-certificates openssl libgtest-dev libgmock-dev
  librsvg2-bin abcmidi fluidsynth fluidr3mono-gm-soundfont vorbis-tools sox fonts-roboto-unhinted fonts-noto-core
  fonts-droid-fallback fonts-symbola
  libgl1-mesa-dri libegl1 libgles2
)

give_up() {
  echo "$0: $*" >&2
  exit 1
}

install_missing() {
  command -v apt-get >/dev/null || give_up "this needs Debian 12 and its packages"
  local installed missing
  installed=$(dpkg-query -W -f='${db:Status-Status} ${Package}\n' "${packages[@]}" 2>/dev/null | sed -n 's/^installed //p')
  missing=$(printf '%s\n' "${packages[@]}" | grep -vxF "$installed" | tr '\n' ' ')
  [ -n "$missing" ] || return 0

  echo "Installing $missing"
  local install="apt-get update -q && DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends $missing"
  if [ "$(id -u)" = 0 ]; then
    bash -c "$install"
  elif command -v sudo >/dev/null; then
    sudo bash -c "$install"
  else
    su -c "$install"
  fi || give_up "these packages are missing and could not be installed: $missing"
}

# build TARGET...: brings these programs up to date in $folder, with the sanitizers of $sanitize.
folder=build
sanitize=
build() {
  [ -z "$sanitize" ] || packages+=(libclang-rt-19-dev llvm-19)
  install_missing
  grep -qs '^CMAKE_CXX_COMPILER:.*clang++-19$' $folder/CMakeCache.txt && [ -e $folder/build.ninja ] ||
    cmake --fresh -S . -B $folder -G Ninja -DCMAKE_CXX_COMPILER=clang++-19 -DSANITIZE="$sanitize" >/dev/null &&
    ninja -C $folder --quiet "$@" || give_up "the build failed, see above"
}

# start PROGRAM...: with a heap in large pages, which takes a fifth off the time until the first picture.
start() {
  GLIBC_TUNABLES=glibc.malloc.hugetlb=1 exec $folder/"$@"
}
