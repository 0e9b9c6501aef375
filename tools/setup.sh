# Sourced by play and test, which name the Debian packages they need.

command -v dotnet > /dev/null || { echo "Twin Realms needs the .NET 10 SDK: the command dotnet is missing." >&2; exit 1; }
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1

# Installs the packages that are missing and says so. Without apt or root it names them and goes on.
need() {
    local missing=() package
    for package; do
        [[ $(dpkg-query -W -f '${db:Status-Status}' "$package" 2> /dev/null) == installed ]] || missing+=("$package")
    done
    ((${#missing[@]})) || return 0

    if ((EUID)) || ! command -v apt-get > /dev/null; then
        echo "Going on without what these Debian packages bring: ${missing[*]}" >&2
        return 0
    fi
    echo "Installing ${missing[*]}"
    local install=(apt-get install -y -q --no-install-recommends "${missing[@]}")
    export DEBIAN_FRONTEND=noninteractive
    "${install[@]}" > /dev/null 2>&1 || { apt-get update -q > /dev/null; "${install[@]}" > /dev/null; } ||
        echo "They could not be installed; going on without them." >&2
}
