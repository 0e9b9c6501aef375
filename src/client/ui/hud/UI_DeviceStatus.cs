using Engine;

/// <summary>Battery, clock and signal.</summary>
[PlainTemplate(false)]
public partial class UI_DeviceStatus : UIBase
{
    /// <param name="latency">Milliseconds.</param>
    public void OnLatencyUpdate(int latency) { }
}
