# To be sourced: finds the .NET SDK 10 on the path or where its install script puts it for one user, or tells how to get it.
DOTNET_ROOT=$(
  while read -r dotnet; do
    "$dotnet" --list-sdks </dev/null 2>/dev/null
  done < <(type -aP dotnet || true; echo "${DOTNET_ROOT:-}/dotnet"; echo "${HOME:-}/.dotnet/dotnet") | sed -n 's/^10\..*\[\(.*\).sdk].*/\1/p' | head -n 1
)
if [ -z "$DOTNET_ROOT" ]; then
  echo "The .NET SDK 10 is missing here. Install it from https://dot.net/download" >&2
  echo "or with: curl -sSL https://dot.net/v1/dotnet-install.sh | bash -s -- --channel 10.0" >&2
  exit 1
fi
# Git Bash has its dotnet on the path already, and gives the folder as C:\...
case $DOTNET_ROOT in /*) PATH=$DOTNET_ROOT:$PATH ;; esac
# A built program looks for .NET by this variable, and before that by DOTNET_ROOT_X64 and the like.
export DOTNET_ROOT
unset ${!DOTNET_ROOT_*}
# Without the system's languages the SDK needs no ICU, and speaks English, which ./test reads.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1

# Prints the errors in a failed build's output. Where the SDK itself fails, it begins with the reason instead.
first_errors() { grep error <<<"$1" | sort -u | head -n 20 | grep . || head -n 5 <<<"$1"; }
