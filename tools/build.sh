# Shared by all scripts that build: installs the packages that the build needs, chooses the build
# folder and builds. Scripts source this in the project's folder, then call `build` with the names
# of targets.
set -eu -o pipefail
packages=$(<tools/packages.txt)

# One build folder per build type; --address, --undefined and --thread detect errors at run time.
# The first two can be combined.
folder=build
options=()
while [[ ${1:-} =~ ^--(address|undefined|thread)$ ]]; do
    sanitizer=${BASH_REMATCH[1]}
    folder+=-$sanitizer
    options+=("-D${sanitizer^^}_SANITIZER=ON")
    shift
done

# Shows a job's progress and, after a while, an estimate of the time left. Progress lines in the
# format of ninja or apt-get are condensed into a single line with a percentage. Other output is
# shown, except for status lines of CMake and ninja.
show_progress()
{
    local line share shown=-1 start=$SECONDS passed minutes left
    while IFS= read -r line; do
        if [[ $line =~ ^\[([0-9]+)/([0-9]+)\] ]]; then
            share=$((100 * BASH_REMATCH[1] / BASH_REMATCH[2]))
        elif [[ $line =~ ^..status:[^:]*:([0-9]+) ]]; then
            share=${BASH_REMATCH[1]}
        else
            [ ! -t 1 ] || printf '\r\e[K'
            [[ $line =~ ^(-- |ninja: no work) ]] || printf '%s\n' "$line"
            continue
        fi
        passed=$((SECONDS - start)) left=
        if ((share >= 5 && passed >= 20)); then
            minutes=$(((passed * (100 - share) / share + 30) / 60))
            ((minutes == 0)) || left=", about $minutes min left"
        fi
        if [ -t 1 ]; then
            printf '\r\e[K%s: %d %%%s' "$1" "$share" "$left"
        elif ((share / 10 > shown)); then
            echo "$1: $share %$left"
            shown=$((share / 10))
        fi
    done
    [ ! -t 1 ] || printf '\r\e[K'
}

install_packages()
{
    if ! command -v apt-get >/dev/null; then
        echo "This isn't Debian: install the equivalents of the packages in tools/packages.txt."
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
    # Errors are still shown; other output of the packages' scripts is dropped.
    local install="DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends \
        -o Dpkg::Use-Pty=0 -o APT::Status-Fd=3 $missing"
    "${root[@]}" sh -c "$install --download-only 3>&1 >/dev/null" | show_progress "Fetching packages"
    "${root[@]}" sh -c "$install 3>&1 >/dev/null" | show_progress "Installing packages"
}

build()
{
    # If there is a build file, the packages are installed, too, since CMake needs them to write it.
    if [ ! -f $folder/build.ninja ] || [ tools/packages.txt -nt $folder/build.ninja ]; then
        install_packages
        cmake -S . -B $folder -G Ninja "${options[@]}" >/dev/null
        touch $folder/build.ninja
    fi
    NINJA_STATUS="[%f/%t] " cmake --build $folder --target "$@" 2>&1 | show_progress Building
}

# Replaces this script with a built program. The program runs in the user's folder, so that relative
# paths in its arguments work.
start()
{
    local program=$PWD/$folder/$1
    shift
    cd "$OLDPWD"
    exec "$program" "$@"
}
