# Sourced by ./play and ./test: makes sure that everything needed is installed, and offers the build steps.
# Works on Debian; asks for nothing but, where sudo wants it, a password.

cd "$(dirname "${BASH_SOURCE[0]}")/.."

packages=(
    g++ cmake ninja-build ccache lld pkg-config
    libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libgles-dev libegl-dev libgl1-mesa-dri
    libopenal-dev libsndfile1-dev libbullet-dev libbox2d-dev librecast-dev libglm-dev nlohmann-json3-dev
    libcurl4-openssl-dev libzip-dev libzstd-dev libssl-dev librsvg2-dev libcairo2-dev
    libgtest-dev libgmock-dev libbenchmark-dev
)

if_not_yours="If another user owns this folder, perhaps after a sudo, make it yours: sudo chown -R $(id -un) '$PWD'"

fail() {
    echo "$*" >&2
    exit 1
}

install_packages() {
    command -v dpkg-query >/dev/null || fail "This needs Debian (or a system like it) for its packages."
    local installed missing
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' "${packages[@]}" 2>/dev/null || true)
    missing=$(printf '%s\n' "${packages[@]}" | grep -vxF -f <(sed -n 's/^installed //p' <<<"$installed") || true)
    [ -z "$missing" ] && return
    echo "Installing" $missing
    local root=()
    if [ "$(id -u)" != 0 ]; then
        root=(sudo)
        [ -t 0 ] || root+=(-n)  # nobody is there to type a password
        "${root[@]}" true 2>/dev/null || fail "Please install them first, as root: apt-get install" $missing
    fi
    root+=(env DEBIAN_FRONTEND=noninteractive)
    "${root[@]}" apt-get update -qq &&
        "${root[@]}" apt-get install -y -qq --no-install-recommends $missing >/dev/null ||
        fail "These packages could not be installed: $missing"
}

# The build folder of who works on the code, where there is one. Else all is built at once, which is much quicker.
usual_preset() {
    [ -d build/dev ] && echo dev || echo quick
}

# build PRESET TARGET...
build() {
    local preset=$1 lock
    shift
    mkdir -p build && exec {lock}>"build/$preset.lock" ||
        fail "$if_not_yours"
    flock "$lock"  # ./play and ./test may run side by side
    cmake --preset "$preset" >/dev/null || fail "The build cannot be configured."
    cmake --build --preset "$preset" --target "$@" || fail "The build failed."
    exec {lock}>&-
}
