# Sourced by play, test and .ci/run. Brings what the system lacks to open a window and draw text in it.

# Installs the given Debian packages if they are missing, and says so. Without apt or root it names them and goes on.
need() {
    [[ $OSTYPE == linux* ]] || return 0
    local missing=() package
    for package; do
        [[ $(dpkg-query -W -f ' ${db:Status-Status}' "$package" 2> /dev/null) == *\ installed* ]] || missing+=("$package")
    done
    ((${#missing[@]})) || return 0

    if ((EUID)) || ! command -v apt-get > /dev/null; then
        echo "Debian packages missing, going on without: ${missing[*]}" >&2
        return 0
    fi
    echo "Installing ${missing[*]}"
    export DEBIAN_FRONTEND=noninteractive
    local install=(apt-get install -qq --no-install-recommends "${missing[@]}")
    "${install[@]}" &> /dev/null || { apt-get update -qq && "${install[@]}" > /dev/null; } ||
        echo "They could not be installed; going on without them." >&2
}

# A display of its own for the calling script, which nobody sees. Where there is no Xvfb, all goes on without one.
open_unseen_display() {
    need xvfb
    command -v Xvfb > /dev/null || return 0
    exec 3< <(exec Xvfb -displayfd 1 -screen 0 1920x1080x24 -nolisten tcp 2> /dev/null)
    trap "kill $! 2> /dev/null" EXIT
    read -r -t 30 -u 3 number && export DISPLAY=":$number" LIBGL_ALWAYS_SOFTWARE=1
}

need libgl1 libglx-mesa0 libxcursor1 libxi6 libxinerama1 libxrandr2 libfontconfig1 'libicu[0-9][0-9]' \
    $(sed -n 's/^package //p' src/engine/graphics/fonts.txt)

export DOTNET_NOLOGO=1 DOTNET_GENERATE_ASPNET_CERTIFICATE=false
dotnet --version > /dev/null || { echo "Twin Realms needs the .NET 10 SDK (the command dotnet)." >&2; exit 1; }
