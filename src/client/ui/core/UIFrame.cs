using System.Numerics;
using Engine;

/// <summary>
/// Says where a screen lives on the canvas. It stands beside the <see cref="global::UIBase"/> on the root of every
/// screen's template.
/// </summary>
[Addition]
public sealed class UIFrame : Component
{
    /// <summary>From back to front; the screens of the game lie in <see cref="USER"/>.</summary>
    public enum Layer
    {
        OBJECT = 0,
        USER = 1,
        MOVIE_SCENE = 2,
        SYSTEM = 3,
        Tutorial = 4,
        Fader = 5,
        STATIC = 6,
        WebView = 7,
        COUNT = 8,
    }

    /// <summary>
    /// Parts of <see cref="Layer.USER"/>. A page that covers the world hides <see cref="GADGET"/> and <see cref="ETC"/> too.
    /// </summary>
    public enum SubLayer
    {
        NONE = -1,
        GADGET = 0,
        PAGE = 1,
        SYSTEM = 2,
        POPUP = 3,
        DIALOG = 4,
        ETC = 5,
        COUNT = 6,
    }

    public enum SibilingTypes
    {
        Last = 0,
        First = 1,
    }

    public const float DEFAULT_FRAME_WIDTH = 100;
    public const float DEFAULT_FRAME_HEIGHT = 100;

    /// <summary>In which the player thinks over his next press.</summary>
    private const float UseSeconds = 30;

    private UIBase? m_UIBase;

    public Layer m_uiLayer = Layer.USER;
    public SubLayer subLayer = SubLayer.NONE;

    /// <summary>Among its neighbours the higher ones lie on top; of equals, the newest.</summary>
    public int sibilingOrder;

    /// <summary>Screens of one group lie in a container of that name; without one, directly in the layer.</summary>
    public string m_uiGroup = "";

    /// <summary>Covers its layer, so it cannot be moved.</summary>
    public bool IsStretched;

    public Layer uiLayer
    {
        get => m_uiLayer;
        set => m_uiLayer = value;
    }

    public int SiblingOrder
    {
        get => sibilingOrder;
        set => sibilingOrder = value;
    }

    public string uiGroup => m_uiGroup;

    /// <summary>Its screen; missing on a frame without one.</summary>
    public UIBase UIBase => (m_UIBase.Exists() ? m_UIBase : m_UIBase = Owner.Get<UIBase>())!;

    public Box GetRectTransform => (Owner.Placement as Box)!;

    public Vector2 size => GetRectTransform.Exists() ? GetRectTransform.ExtraSize : new(DEFAULT_FRAME_WIDTH, DEFAULT_FRAME_HEIGHT);
    public float width => size.X;
    public float height => size.Y;
    public Vector2 GetAnchoredPosition => GetRectTransform.Place;

    public void SetAnchoredPosition(Vector2 position)
    {
        if (!IsStretched)
            GetRectTransform.Place = position;
    }

    public void MoveAnchoredPosition(Vector2 offset)
    {
        if (!IsStretched)
            GetRectTransform.Place += offset;
    }

    public void SetSize(Vector2 value) => GetRectTransform.ExtraSize = value;

    /// <summary>It lies before the player until he closes it.</summary>
    public bool IsWindow => !IsAside && m_uiLayer == Layer.USER && subLayer is SubLayer.PAGE or SubLayer.POPUP or SubLayer.DIALOG && UIBase is UIPopup { PassesBy: false };

    /// <summary>It makes room for something that matters more, out of view, and comes back. It stays active; what runs out on it stands still.</summary>
    public bool IsAside { get; private set; }

    /// <summary>The player has asked for it, or uses it, and so keeps it whatever happens.</summary>
    public bool IsWanted { get; private set; }

    /// <summary>It lies over the play screen, and what is pressed there is not meant for what lies behind.</summary>
    public bool IsGuarded => m_uiLayer is > Layer.USER and < Layer.Fader || m_uiLayer == Layer.USER && subLayer is >= SubLayer.PAGE and <= SubLayer.DIALOG;

    /// <summary>Greater than that of a screen before which it lies.</summary>
    public (Layer, SubLayer, int, double) Depth => (m_uiLayer, subLayer, sibilingOrder, ShownSince);

    /// <summary>In real time.</summary>
    private double ShownSince { get; set; }

    private int ShownIn { get; set; }

    /// <summary>When the player has pressed for it.</summary>
    private double AskedAt { get; set; }

    /// <summary>The player has just pressed for it, or in it. Who only reads does not for long.</summary>
    public bool IsInUse => Clock.RealTime - AskedAt < UseSeconds;

    /// <summary>He did not know of the other one yet, and did not mean it to lie there.</summary>
    public bool IsAskedBefore(UIFrame other) => AskedAt <= other.MadeAt;

    /// <summary>Nobody has read it so soon.</summary>
    public bool IsUnread => IsNewerThan(Clock.RealTime - UIManager.UnreadSeconds) || IsUnseen;

    /// <summary>However long a frame lasts, what the next one brings was pressed before its picture was there.</summary>
    public bool IsUnseen => IsGuarded && Clock.Frame <= ShownIn + 1;

    /// <summary>Made after that time, it is itself what a press there is meant for; so is a window that was shown since.</summary>
    public bool IsNewerThan(double time) => MadeAt >= time || IsGuarded && ShownSince >= time;

    private double MadeAt { get; set; }

    protected override void WhenCreated() => MadeAt = Clock.RealTime;

    protected override void WhenEnabled() =>
        (ShownSince, ShownIn, IsWanted, AskedAt) = (Clock.RealTime, Clock.Frame, Intent.IsOn || OpeningQueue.IsInOwnMenu(this), Clock.RealTime - Intent.Current.Age);

    /// <summary>What was made only to be shown later, nobody has seen.</summary>
    protected override void WhenDisabled()
    {
        if (IsGuarded && ShownIn < Clock.Frame)
            LatePresses.Guard(Owner);
    }

    /// <summary>What it tells now, nobody has read yet.</summary>
    public void TellAnew() => (ShownSince, ShownIn) = (Clock.RealTime, Clock.Frame);

    public void StepAside(bool aside)
    {
        if (IsAside == aside)
            return;

        if (aside)
            LatePresses.Guard(Owner);
        else
            TellAnew();

        // Nobody writes in a field that he does not see: the keys are the hero's again.
        if (aside && CanvasSystem.Running?.Pointers is { } pointers && pointers.Selected.IsIn(Owner))
            pointers.Select(null);
        IsAside = aside;
        UIManager.instance.SetLayerOnOff(GetRectTransform, !aside);
        UIBase.OnStepAside(aside);
    }

    /// <summary>The player asks for it while it is aside, or uses what the game has opened.</summary>
    public void Want()
    {
        (IsWanted, AskedAt) = (true, Clock.RealTime - Intent.Current.Age);
        StepAside(false);
        if (subLayer == SubLayer.PAGE && UIManager.instance.PageController.CurrentPage is { } page)
            page.IsWanted = true;
    }

    public void Open() => Owner.Active = true;

    /// <summary>Shows it again where something else has hidden it. It is as wanted as before.</summary>
    public void Reopen()
    {
        var isWanted = IsWanted;
        Open();
        IsWanted = isWanted;
    }

    public void Close() => Owner.Active = false;

    /// <summary>Closes a window as the player would.</summary>
    public void Leave()
    {
        if (UIBase is UIPopup popup)
            popup.OnDownBackButton();
        else
            UIBase.Close();
    }

    /// <summary>The player has tapped anywhere, for which the screen watches by itself. Out of view, or just opened, it is none that he means.</summary>
    public void LeaveByTap()
    {
        if (IsAside || IsUnread)
            return;

        using var scope = Intent.User.Resume();
        Leave();
    }
}
