using System.Globalization;
using System.Net.NetworkInformation;
using System.Net.Sockets;

/// <summary>The addresses of this device.</summary>
public sealed class IPManager : Singleton<IPManager>
{
    public enum ADDRESSFAM
    {
        IPv4 = 0,
        IPv6 = 1,
    }

    /// <summary>Null for IPv6 where the system does not know it.</summary>
    /// <param name="includeDetails">Adds to each IPv4 address what it belongs to.</param>
    public List<string>? GetAllIPs(ADDRESSFAM family, bool includeDetails)
    {
        if (family == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6)
            return null;

        var wanted = family == ADDRESSFAM.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        var found = new List<string>();
        foreach (var device in NetworkInterface.GetAllNetworkInterfaces())
        {
            foreach (var address in device.GetIPProperties().UnicastAddresses)
            {
                if (address.Address.AddressFamily != wanted)
                    continue;

                found.Add(includeDetails && family == ADDRESSFAM.IPv4
                    ? string.Create(CultureInfo.InvariantCulture, $"{address.Address}  {device.Description,6}{device.NetworkInterfaceType,10}")
                    : address.Address.ToString());
            }
        }
        return found;
    }

    /// <summary>The last one; empty for none, or on a system that does not tell.</summary>
    public string GetIP(ADDRESSFAM family)
    {
        try
        {
            return GetAllIPs(family, includeDetails: false)?.LastOrDefault() ?? "";
        }
        catch (NetworkInformationException)
        {
            return "";
        }
    }
}
