@echo off
rem Starts Skerryhold; builds it first when its sources have changed. Options go to the game, see play --help.
setlocal
rem The built program looks for .NET by these variables, not by the path.
set DOTNET_ROOT=
set DOTNET_ROOT_X64=
set DOTNET_ROOT_ARM64=
for /f "tokens=2 delims=[]" %%f in ('dotnet --list-sdks 2^>nul ^| findstr /b "10."') do set "DOTNET_ROOT=%%~dpf"
if not defined DOTNET_ROOT (
  echo The game is built with the .NET SDK 10, which is missing here. Install it from https://dot.net/download
  exit /b 1
)
dotnet build "%~dp0src\Desktop" -c Release -v q -nologo -clp:ErrorsOnly || exit /b 1
"%~dp0src\Desktop\bin\Release\net10.0\Skerryhold.exe" %*
