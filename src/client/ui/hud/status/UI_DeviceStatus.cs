using Engine;

namespace Brask.UI;

/// <summary>The battery, the kind of network, and four bars for the game server's latency.</summary>
[PlainTemplate(false)]
public sealed class UI_DeviceStatus : UIBase
{
    private const float NetworkSeconds = 11;
    private const float BatterySeconds = 12;

    /// <summary>For each bar, the latency in seconds up to which it is lit.</summary>
    private static readonly float[] NETWORK_LATENCY_STEPS = [5, 4, 3, 2.5f];

    /// <summary>By <see cref="Device.Reachability"/>.</summary>
    private static readonly string[] NETWORK_TYPES = ["Disconnected", "3G/LTE", "WIFI"];

    /// <summary>The last latency in seconds.</summary>
    private float m_Watchdog;

    public UI_Gauge m_uiGagueBattery;
    public SceneObject m_iconCharging;
    public Image[] m_uiNetworkSignals = [];
    public Label m_txtNetworkSignal;

    private bool IsSlow => m_Watchdog > NETWORK_LATENCY_STEPS[^1];

    /// <summary>A desktop has no radio, so it shows the connection only while that is slow.</summary>
    private bool ShowsNetwork => Device.IsHandheld || IsSlow;

    /// <param name="latency">Milliseconds.</param>
    public void OnLatencyUpdate(int latency)
    {
        if (IsSlow)
            m_txtNetworkSignal.Color = Color.White;
        m_Watchdog = latency / 1000f;
        for (var i = 0; i < m_uiNetworkSignals.Length; i++)
            m_uiNetworkSignals[i].ShowIf(ShowsNetwork && m_Watchdog <= NETWORK_LATENCY_STEPS[i]);
        m_txtNetworkSignal.ShowIf(ShowsNetwork);
    }

    protected override void WhenEnabled()
    {
        OnLatencyUpdate(0);
        Every(0, NetworkSeconds, UpdateNetwork);
        Every(0, BatterySeconds, UpdateBattery);
    }

    protected override void WhenDisabled() => CancelTimers();

    private void UpdateNetwork()
    {
        var longest = NETWORK_LATENCY_STEPS[0];
        if (m_Watchdog < longest)
            m_Watchdog += Clock.Delta;
        if (IsSlow)
            m_txtNetworkSignal.Color = new(1, 1 - Math.Clamp(m_Watchdog / longest, 0, 1), 0);

        // Asking the system is slow, and needless while the server answers.
        var reachability = IsSlow || Device.IsHandheld ? Device.GetReachability() : Device.Reachability.LocalNetwork;
        m_txtNetworkSignal.Text = NETWORK_TYPES[(int)reachability];
    }

    private void UpdateBattery()
    {
        m_uiGagueBattery.SetActiveObject(Device.IsHandheld);
        m_uiGagueBattery.MaxValue = 1;
        m_uiGagueBattery.CurValue = PlatformConfigurationInstance.GetBatteryLevel(out var charging);
        m_iconCharging.Active = charging;
    }
}
