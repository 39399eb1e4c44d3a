# What play, test and measure share: the packages that the build needs, the build folder, the build.
# They start in the project's folder and call `build` with the names of targets.
set -eu
packages=$(<tools/packages.txt)

# One build folder for each way to build; --address, --undefined and --thread look for mistakes
# while the program runs.
folder=build
options=()
case "${1:-}" in
    --address | --undefined | --thread)
        folder=build-${1#--}
        sanitizer=${1#--}
        options=("-D${sanitizer^^}_SANITIZER=ON")
        shift
        ;;
esac

install_packages()
{
    if ! command -v apt-get >/dev/null; then
        echo "This is no Debian: the build needs what tools/packages.txt lists."
        return
    fi
    local missing
    missing=$(dpkg-query -W -f '${db:Status-Abbrev}${Package}\n' $packages 2>/dev/null |
        sed -n 's/^ii *//p' | grep -vxFf - <(printf '%s\n' $packages) | xargs || true)
    [ -n "$missing" ] || return 0

    echo "Missing packages: $missing"
    local root=()
    if [ "$(id -u)" != 0 ]; then
        if ! command -v sudo >/dev/null; then
            echo "Install them as root: apt-get install $missing"
            exit 1
        fi
        root=(sudo)
    fi
    "${root[@]}" apt-get update -qq || true
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get install -y -qq --no-install-recommends $missing
}

build()
{
    # The build file stands for the packages, too: without them there would be none.
    if [ ! -f $folder/build.ninja ] || [ tools/packages.txt -nt $folder/build.ninja ]; then
        install_packages
        cmake -S . -B $folder -G Ninja "${options[@]}"
        touch $folder/build.ninja
    fi
    cmake --build $folder --target "$@"
}

# Becomes a built program, back in the folder that the user stands in: his paths start there.
start()
{
    local program=$PWD/$folder/$1
    shift
    cd "$OLDPWD"
    exec "$program" "$@"
}
