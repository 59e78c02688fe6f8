# For `play` and `test`: installs what the build needs and builds. Everything it says goes to standard error, as
# standard output belongs to the game's log.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

packages=(
    cmake ninja-build mold pkg-config
    libsdl2-dev libsdl2-image-dev libsdl2-mixer-dev libsdl2-ttf-dev libvorbis-dev libepoxy-dev libglm-dev
    nlohmann-json3-dev libzip-dev libssl-dev libcurl4-openssl-dev libwebsockets-dev
    libegl1 libgles2 libgl1-mesa-dri
    fonts-cherrybomb fonts-woowa-bm fonts-quicksand fonts-dejavu-core
)

say() { echo "$(basename "$0"): $*" >&2; }

# Asks dpkg once and touches the network only when something is missing.
install_packages() {
    command -v c++ >/dev/null || packages+=(g++)
    local missing
    missing=$(comm -23 <(printf '%s\n' "${packages[@]}" | sort) \
        <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' "${packages[@]}" 2>/dev/null |
            sed -n 's/^installed //p' | sort -u))
    [ -n "$missing" ] || return 0

    local sudo=()
    if [ "$(id -u)" != 0 ]; then sudo=(sudo); fi
    if ! command -v apt-get >/dev/null || { [ ${#sudo[@]} != 0 ] && ! command -v sudo >/dev/null; }; then
        say "these packages are missing and can't be installed from here:" $missing
        say "install them as root (on Debian and Ubuntu: apt-get install" $missing") and start again"
        exit 1
    fi
    say "installing" $missing
    local log
    log=$(mktemp)
    local apt=("${sudo[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -q -y)
    # Package servers have their moments, hence a second try.
    if { "${apt[@]}" update || { sleep 5; "${apt[@]}" update; }; } >"$log" &&
        "${apt[@]}" install --no-install-recommends $missing >>"$log"; then
        rm -f "$log"
        return 0
    fi
    tail -n 20 "$log" >&2
    rm -f "$log"
    say "installing packages failed; the lines above tell why"
    exit 1
}

# build PRESET TARGET [quietly]
build() {
    local folder=$root/build/$1 log
    if [ ! -f "$folder/build.ninja" ] && ! log=$(cd "$root" && cmake --preset "$1" 2>&1); then
        echo "$log" >&2
        exit 1
    fi
    if [ $# = 2 ]; then
        cmake --build "$folder" --target "$2" >&2
    else
        cmake --build "$folder" --target "$2" -- --quiet | sed '/no work to do/d; /^-- /d' >&2
    fi
}
