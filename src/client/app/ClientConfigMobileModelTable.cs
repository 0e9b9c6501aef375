/// <summary>What is known of the device's model.</summary>
public static partial class ClientConfigMobileModelTable
{
    public static ClientConfigMobileModelData Data { get; } = new();
}

public partial class ClientConfigMobileModelData
{
    /// <summary>1 for a screen with a notch.</summary>
    public int Notch { get; set; }
}
