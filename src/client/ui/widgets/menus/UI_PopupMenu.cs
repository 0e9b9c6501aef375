using System.Numerics;
using Engine;

/// <summary>
/// A menu whose entries, its children, fly out from one place and back. After a while it closes by itself, unless the pointer
/// rests on an entry.
/// </summary>
[PlainTemplate(false)]
public class UI_PopupMenu : UIBase
{
    public enum State
    {
        Opening = 0,
        Opened = 1,
        Closing = 2,
        Closed = 3,
    }

    public enum Direction
    {
        LeftToRight = 0,
        RightToLeft = 1,
        BottomToTop = 2,
        TopToBottom = 3,
    }

    [Record]
    public struct Setting
    {
        /// <summary>Where the entries come from; the menu itself when missing.</summary>
        public SceneObject? StartPosition;
        public bool UseOpenOnAwake;

        /// <summary>Closed entries are hidden; otherwise they stay where they came from.</summary>
        public bool UseDeactiveOnClose;
        public bool UseTransparent;

        /// <summary>Seconds until it closes by itself; 0 for never.</summary>
        public float AutoClosingDuration;
        public float OpenDuration;
        public float CloseDuration;
        public Ease OpenEaseType;
        public Ease CloseEaseType;
    }

    /// <summary>For tools that lay the entries out.</summary>
    [Record]
    public struct TemplateSetting
    {
        public SceneObject? Template;
        public int Count;
        public int Space;
        public Direction Direction;
        public bool UseCustomSize;
        public Vector2 Size;
    }

    private const float ClosedAlpha = 0.01f;

    private State m_state;
    private SceneObject[] m_items = [];
    private Vector3[] m_destPositions = [];

    public Setting m_setting;
    public TemplateSetting m_templateSetting;

    public Signal<UI_PopupMenu> OnOpenStartAction = new();

    /// <summary>Told by each entry that has arrived.</summary>
    public Signal<UI_PopupMenu> OnOpenEndAction = new();
    public Signal<UI_PopupMenu> OnCloseStartAction = new();

    /// <inheritdoc cref="OnOpenEndAction"/>
    public Signal<UI_PopupMenu> OnCloseEndAction = new();

    public State CurrentState => m_state;

    public Setting SettingProp
    {
        get => m_setting;
        set => m_setting = value;
    }

    public TemplateSetting TemplateSettingProp
    {
        get => m_templateSetting;
        set => m_templateSetting = value;
    }

    public SceneObject[] Items
    {
        get => m_items;
        set => m_items = value;
    }

    private Box Origin => m_setting.StartPosition.Exists() ? Box.Of(m_setting.StartPosition) : rectTransform;

    public override void OnAwake()
    {
        m_items = [.. Owner.Children];
        m_destPositions = new Vector3[m_items.Length];
        m_state = m_setting.UseOpenOnAwake ? State.Opened : State.Closed;
        for (var i = 0; i < m_items.Length; i++)
        {
            var item = m_items[i];
            item.Add<UI_PopupMenuItem>().Init(this);
            m_destPositions[i] = item.LocalPosition;
            item.Active = m_setting.UseOpenOnAwake;
            if (!m_setting.UseOpenOnAwake)
                item.LocalPosition = GetStartPosition(Box.Of(item));
        }
    }

    /// <summary>What the menu's button does. While the entries are on their way nothing happens.</summary>
    public void OnClick_PopupMenu()
    {
        if (m_state == State.Closed)
            Open();
        else if (m_state == State.Opened)
            Close();
    }

    public override void Open()
    {
        m_state = State.Opening;
        for (var i = 0; i < m_items.Length; i++)
            Move(m_items[i], m_destPositions[i], m_setting.OpenDuration, m_setting.OpenEaseType, WhenOpened);
        OnOpenStartAction.Raise(this);
    }

    public override void Close()
    {
        CancelTimers();
        m_state = State.Closing;
        foreach (var item in m_items)
            Move(item, GetStartPosition(Box.Of(item)), m_setting.CloseDuration, m_setting.CloseEaseType, () => WhenClosed(item));
        OnCloseStartAction.Raise(this);
    }

    /// <summary>Lets the time until it closes by itself begin anew.</summary>
    public void ResetInvoking()
    {
        if (m_state != State.Opened || m_setting.AutoClosingDuration <= 0)
            return;

        CancelTimers();
        After(m_setting.AutoClosingDuration, Close);
    }

    /// <summary>The place at which the middle of an entry lies on the middle of where it comes from.</summary>
    public Vector3 GetStartPosition(Box item)
    {
        var origin = Origin;
        var middle = (new Vector2(0.5f) - origin.Pivot) * origin.Size - (new Vector2(0.5f) - item.Pivot) * item.Size;
        return item.Owner.PointFromWorld(origin.Owner.Position) + item.LocalPosition + new Vector3(middle, 0);
    }

    /// <summary>Fades an entry in while the menu opens, and out while it closes.</summary>
    public void FadeAlpha(SceneObject item, State state)
    {
        if (state is not (State.Opening or State.Closing))
            return;

        var opens = state == State.Opening;
        foreach (var graphic in item.GetAllBelow<Graphic>())
        {
            graphic.Tint = graphic.Tint.WithAlpha(opens ? 0 : 1);
            graphic.FadeTint(graphic.Tint.WithAlpha(opens ? 1 : ClosedAlpha), opens ? m_setting.OpenDuration : m_setting.CloseDuration);
        }
    }

    private void Move(SceneObject item, Vector3 to, float seconds, Ease ease, Action whenThere)
    {
        item.Active = true;
        if (m_setting.UseTransparent)
            FadeAlpha(item, m_state);

        Tweens.StopOn(item);
        if (seconds > 0)
        {
            item.MoveLocalTo(to, seconds).Eased(ease).WhenComplete(whenThere);
            return;
        }

        item.LocalPosition = to;
        whenThere();
    }

    private void WhenOpened()
    {
        m_state = State.Opened;
        OnOpenEndAction.Raise(this);
        if (m_setting.AutoClosingDuration > 0)
            After(m_setting.AutoClosingDuration, Close);
    }

    private void WhenClosed(SceneObject item)
    {
        m_state = State.Closed;
        item.Active = !m_setting.UseDeactiveOnClose;
        OnCloseEndAction.Raise(this);
    }
}

/// <summary>Keeps the menu open while the pointer rests on its entry.</summary>
[PlainTemplate(false)]
public sealed class UI_PopupMenuItem : UIBase, IHoverTarget
{
    private UI_PopupMenu? menu;

    public void Init(UI_PopupMenu menu) => this.menu = menu;

    public void WhenEntered(Pointer pointer)
    {
        if (menu.Exists())
            menu.CancelTimers();
    }

    public void WhenLeft(Pointer pointer)
    {
        if (menu.Exists())
            menu.ResetInvoking();
    }
}
