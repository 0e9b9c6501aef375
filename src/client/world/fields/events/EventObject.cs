using Engine;

/// <summary>A gate, barrier or trigger of a map that map events switch on and off. It hides once its end look has ended.</summary>
public class EventObject : BObject, ITriggerListener
{
    private const int DimensionRaidLink = 42;

    [Optional] public SceneObject? m_startObject;
    [Optional] public SceneObject? m_endObject;
    [Optional] public bool deActiveObject;

    public MapObjectData? RefMapObjectData { get; private set; }

    public void SetMapObjectData(MapObjectData data) => RefMapObjectData = data;

    public virtual void ActiveEventObject(MapEventData? mapEventData = null)
    {
        Owner.Active = true;
        ShowLook(isOn: true);
        m_eventHandler?.Active();
    }

    public virtual void DeactiveEventObject(MapEventData? mapEventData = null)
    {
        ShowLook(isOn: false);
        m_eventHandler?.Deactive();
    }

    public void ContentsLink(MapEventData mapEventData)
    {
        if (mapEventData.ActionField != DimensionRaidLink)
            return;

        // Who walks into it asks for it.
        using var scope = Intent.User.Resume();
        DimensionRaidManager.instance.Context.EnterMode = DimensionRaidManager.DimensionRaidContext.Modes.Portal;
        UIManager.instance.PageController.Open<UIPage_DimensionRaid>();
    }

    public virtual void WhenEntered(Collider other)
    {
        if (IsPlayer(other))
            m_eventHandler?.EnterArea();
    }

    public virtual void WhenLeft(Collider other)
    {
        if (IsPlayer(other))
            m_eventHandler?.ExitArea();
    }

    /// <summary>His own body, and not the view sphere that follows him.</summary>
    protected static bool IsPlayer(Collider other) => CharacterManager.instance is var characters && characters.Exists()
        && characters.Player is var player && player.Exists() && other.Owner == player.Owner;

    protected override void WhenStarted() => ActiveEventObject();

    protected override void EachFrame()
    {
        if (deActiveObject && !(m_endObject.Exists() && m_endObject.Active))
            Owner.Active = false;
    }

    private void ShowLook(bool isOn)
    {
        deActiveObject = !isOn;
        if (m_startObject.Exists())
            m_startObject.Active = isOn;
        if (m_endObject.Exists())
            m_endObject.Active = !isOn;
    }
}

/// <summary>A look of an event object that may end by itself.</summary>
public sealed class EventObjectEffect : Component
{
    public enum EffectType
    {
        Once = 0,
        Loop = 1,
    }

    public EffectType m_type;

    /// <summary>In seconds.</summary>
    public float m_length;

    private float m_duration;

    protected override void WhenEnabled() => m_duration = Clock.Time + m_length;

    protected override void EachFrame()
    {
        if (m_type == EffectType.Once && Clock.Time >= m_duration)
            Owner.Active = false;
    }
}
