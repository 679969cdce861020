# Sourced by play, test and bench/run, in the root of the checkout: what they do alike.

mkdir -p build                                          # logs go there before anything else does

Fail() {
    # The logs cannot tell it: they are cut off where the disk was full.
    local left=$(( $(df --output=avail . | tail -1) / 1024 ))
    (( left >= 100 )) || echo "No space left on the disk: $left MB." >&2
    echo "$*" >&2
    exit 1
}

# Installs the packages of the one list that this machine lacks.
InstallMissing() {
    local missing
    missing=$(comm -23 <(grep -v '^#' packages | sort -u) <(dpkg-query -W -f '${db:Status-Abbrev} ${binary:Package}\n' | sed -n 's/^ii  *\([^:]*\).*/\1/p' | sort -u))
    [ -n "$missing" ] || return 0
    local root=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || Fail "These packages are missing, and there is no sudo to install them with:" $missing
        root=(sudo)
    fi
    echo "Installing" $missing
    local install=("${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -q -y -o DPkg::Lock::Timeout=300)
    { "${install[@]}" update && "${install[@]}" install --no-install-recommends $missing; } >build/install.log 2>&1 </dev/null ||
        { tail -20 build/install.log >&2; Fail "The packages could not be installed; the whole text is in build/install.log."; }
}

# Build [targets...]: only what has changed. JOBS says how many compilers may run at once; each can take 1.5 GB.
Build() {
    local memory
    memory=$(awk '/MemAvailable/ { print int($2 / 1500000) + 1 }' /proc/meminfo)
    jobs=${JOBS:-$(( $(nproc) < memory ? $(nproc) : memory ))}
    [ -f build/build.ninja ] || cmake -G Ninja -S . -B build >build/configure.log 2>&1 ||
        { tail -30 build/configure.log >&2; Fail "The build could not be configured."; }
    GLIBC_TUNABLES=glibc.malloc.hugetlb=1 nice ninja -C build -j"$jobs" "$@"        # compilers take much memory: in large pages
}

# Ends a program in order: asks it, waits for it, and after SECONDS makes it.  EndProgram PID SECONDS
EndProgram() {
    local left=$(( $2 * 10 ))
    kill -TERM "$1" 2>/dev/null || return 0
    while kill -0 "$1" 2>/dev/null && (( left-- > 0 )); do sleep 0.1; done
    kill -KILL "$1" 2>/dev/null && echo "Process $1 did not end by itself within $2 s." >&2
    wait "$1" 2>/dev/null
}
