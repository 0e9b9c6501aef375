using System.Globalization;
using System.Runtime.CompilerServices;

/// <summary>Numbers and dates are read and written the same on every machine. Part of every program of this solution.</summary>
file static class InvariantCulture
{
    [ModuleInitializer]
    internal static void UseEverywhere() =>
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
