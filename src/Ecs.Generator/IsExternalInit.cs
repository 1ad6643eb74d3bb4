namespace System.Runtime.CompilerServices;

/// <summary>Lets records compile for the framework version that compiler extensions have to target.</summary>
static class IsExternalInit;
