/// <summary>A content that the server turns off or on again.</summary>
public partial struct ContentsSwitch : ISerializer<ContentsSwitch>
{
    public string contentsName;
    public bool isOff;
}

public sealed partial class SC_ContentsSwitchList() : Packet(CSID.SC_ContentsSwitchList)
{
    public ContentsSwitch[] switchList = [];
}

/// <summary>The names of the switches that the client knows.</summary>
public static class ContentsSwitchDefine
{
    public const string MarketStr = "market";
}

/// <summary>Remembers what the server has turned off. A content that it never spoke of is on.</summary>
public class ContentsSwitchManager : Singleton<ContentsSwitchManager>
{
    private readonly Dictionary<string, bool> m_IsOff = [];
    private readonly Dictionary<string, Action<ContentsSwitch>?> m_ContentsSwitchListeners = [];

    public bool IsOff(string contentsName) => m_IsOff.GetValueOrDefault(contentsName);

    public void AddListenerDelegate(string key, Action<ContentsSwitch> listener) =>
        m_ContentsSwitchListeners[key] = m_ContentsSwitchListeners.GetValueOrDefault(key) + listener;

    public void RemoveListenerDelegate(string key, Action<ContentsSwitch> listener) =>
        m_ContentsSwitchListeners[key] = m_ContentsSwitchListeners.GetValueOrDefault(key) - listener;

    public void OnSC_ContentsSwitchList(SC_ContentsSwitchList notice)
    {
        foreach (var contents in notice.switchList)
        {
            if (m_IsOff.TryGetValue(contents.contentsName, out var wasOff) && wasOff == contents.isOff)
                continue;

            m_IsOff[contents.contentsName] = contents.isOff;
            m_ContentsSwitchListeners.GetValueOrDefault(contents.contentsName).RaiseEach(contents);
        }
    }
}
