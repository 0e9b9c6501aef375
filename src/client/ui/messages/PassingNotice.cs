using System.Numerics;
using Engine;

/// <summary>
/// A notice of the stack at the top that is seen above pages and windows, too. There it leaves the stack, is small and keeps to the upper edge. The bar
/// of a page gives it the place of the title or, if it needs more, that of the currencies.
/// </summary>
public abstract class NoticeAbovePages : BComponent
{
    private const float Inset = 3, PlaceOfTitle = -428, PlaceOfCurrencies = 24;

    private static readonly List<NoticeAbovePages> s_atEdge = [];

    private BVerticalLayoutElement m_element = null!;
    private bool m_isPlaceCovered;

    protected float UsualX { get; private set; }

    /// <summary>It is small, above a page or window.</summary>
    public bool IsAtEdge { get; private set; }

    /// <summary>A call is there, so others must look for room elsewhere.</summary>
    protected static bool IsCallAtEdge => s_atEdge.Exists(static notice => notice is OfferPlate);

    protected abstract bool TakesTitle { get; }

    protected abstract float ScaleAtEdge(bool isAboveWindow);

    /// <summary>The usual place is above what is said there.</summary>
    protected static bool IsChatOpen => PacketFlow.TryGetScreen<UI_Chat>(out var chat) && chat.m_view.Active;

    /// <summary>There is less room than in the bar of a page.</summary>
    private static bool IsAboveWindow =>
        UIManager.instance is var screens && screens.Exists() && screens.IsAnyShown(static frame => frame.IsWindow && frame.subLayer != UIFrame.SubLayer.PAGE);

    /// <summary>A window in the middle, such as a question or a boss's prize, leaves it its place in the stack.</summary>
    private bool IsPlaceCovered
    {
        get
        {
            // The lobby has the bar of a page from the start.
            if (UIManager.instance.PageController.PageCount > 1 || (SceneManager.instance is var scenes && scenes.Exists() && scenes.IsLobbyScene()))
                return true;

            var lowerEnd = MathF.Max(m_element.UsualDistance, ReachBefore) + m_element.Size;
            using var scope = new ListPoolScope<UIFrame>(out var windows);
            UIManager.instance.GetShown(windows, static frame => frame.IsWindow);
            foreach (var window in windows)
            {
                if (DistanceFromTop(window) < lowerEnd)
                    return true;
            }
            return false;
        }
    }

    /// <summary>Of all that stand above it in the stack. Those that keep to the edge with it would come back there, too.</summary>
    private float ReachBefore
    {
        get
        {
            var stack = UIManager.instance.TopHudLayoutGroup;
            var reach = stack.ReachBefore(m_element.Priority);
            foreach (var other in s_atEdge)
            {
                if (other.m_element.Priority < m_element.Priority)
                    reach = MathF.Max(reach + stack.m_space, other.m_element.UsualDistance) + other.m_element.Size;
            }
            return reach;
        }
    }

    protected override void WhenCreated() => (m_element, UsualX) = (Owner.Get<BVerticalLayoutElement>()!, rectTransform.Place.X);

    protected override void WhenEnabled() => KeepClear();

    protected override void WhenDisabled() => MoveToEdge(false);

    /// <summary>After whatever has opened in this frame.</summary>
    protected override void EachLateFrame() => KeepClear();

    /// <summary>It leaves the bar of the page to that.</summary>
    protected virtual bool IsHiddenByPage => false;

    protected virtual void MoveToEdge(bool isAtEdge)
    {
        if (isAtEdge == IsAtEdge)
            return;

        Put(UsualX, 1);
        (IsAtEdge, m_element.Enabled) = (isAtEdge, !isAtEdge);
        if (isAtEdge)
            s_atEdge.Add(this);
        else
            s_atEdge.Remove(this);
        s_atEdge.ForEach(static notice => notice.PutAtEdge());
        if (UIManager.instance is var screens && screens.Exists())
            screens.uiGameSystemTopBar.MakeRoom(s_atEdge.Exists(static notice => notice.TakesTitle), s_atEdge.Exists(static notice => !notice.TakesTitle));
    }

    private void KeepClear()
    {
        m_isPlaceCovered = !IsHiddenByPage && IsPlaceCovered;
        // Whatever keeps to the edge lies where the stack begins.
        MoveToEdge((m_isPlaceCovered || s_atEdge.Exists(static notice => notice.m_isPlaceCovered)) && !IsHiddenByPage);
        if (IsAtEdge)
            PutAtEdge();
    }

    /// <summary>What dims the whole screen covers nothing by itself.</summary>
    private static float DistanceFromTop(UIFrame window)
    {
        var box = window.rectTransform!;
        if (box.AnchorMax.Y < 1)
            return Distance(box);

        var least = float.MaxValue;
        foreach (var part in window.Owner.Children)
        {
            if (part.Active && part.Placement is Box child && !IsShade(part, child))
                least = MathF.Min(least, Distance(child));
        }
        return least;

        static bool IsShade(SceneObject part, Box box) => part.Children.Count == 0 && box.AnchorMin == Vector2.Zero && box.AnchorMax == Vector2.One;

        static float Distance(Box box) => (Canvas.Pixels.Y - box.AreaOnScreen(box.Rect).Top) / Canvas.Scale;
    }

    private void PutAtEdge()
    {
        m_element.PutAt(Inset);
        Put(TakesTitle ? PlaceOfTitle : PlaceOfCurrencies, HasRoom() ? ScaleAtEdge(IsAboveWindow) : 0);
    }

    /// <summary>One in each place has: a line before a banner, and then the newest.</summary>
    private bool HasRoom()
    {
        var first = this;
        foreach (var other in s_atEdge)
        {
            if (other.TakesTitle == TakesTitle && other.m_element.Priority >= first.m_element.Priority)
                first = other;
        }
        return first == this;
    }

    protected void KeepBelow(float distance) => m_element.LeastDistance = distance;

    protected void Put(float x, float scale)
    {
        rectTransform.Place = rectTransform.Place with { X = x };
        m_element.Scale = scale;
    }
}

/// <summary>Passes by.</summary>
[Addition]
public sealed class PassingNotice : NoticeAbovePages
{
    private const float HeightInBar = 56, WidthOfTitle = 228, Narrow = 360, PlaceBesideChat = 180, WidthBesideChat = 416;

    /// <summary>Beside the chat are the buttons of the menus, and the time of a dungeon below them.</summary>
    private const float LowerEndOfMenus = 154;

    private bool m_isBesideChat;

    /// <summary>What there is above the largest window.</summary>
    [Optional] public float m_heightAboveWindow = 36;

    /// <summary>A translucent strip. A page is no quiet ground for it.</summary>
    [Optional] public Image? m_plate;

    /// <summary>It belongs to the play screen, and only steps aside for the chat.</summary>
    public bool m_staysBehindPages;

    protected override bool IsHiddenByPage => m_staysBehindPages;

    protected override bool TakesTitle => rectTransform.Width <= Narrow && !IsCallAtEdge;

    protected override float ScaleAtEdge(bool isAboveWindow) =>
        MathF.Min(TakesTitle ? WidthOfTitle / rectTransform.Width : 1, (isAboveWindow ? m_heightAboveWindow : HeightInBar) / (m_plate.Exists() ? m_plate.Box : rectTransform).Height);

    protected override void EachLateFrame()
    {
        // Also at the edge: it comes back only if that place is free.
        var isChatOpen = IsChatOpen;
        KeepBelow(isChatOpen ? LowerEndOfMenus : 0);
        base.EachLateFrame();
        if (IsAtEdge || isChatOpen == m_isBesideChat)
            return;

        m_isBesideChat = isChatOpen;
        Put(isChatOpen ? PlaceBesideChat : UsualX, isChatOpen ? MathF.Min(1, WidthBesideChat / rectTransform.Width) : 1);
    }

    protected override void MoveToEdge(bool isAtEdge)
    {
        m_isBesideChat &= isAtEdge == IsAtEdge;
        base.MoveToEdge(isAtEdge);
        if ((isAtEdge ? "Popup" : "Strip") is var sprite && m_plate.Exists() && m_plate.Sprite?.Name != sprite)
            m_plate.Sprite = GameResourceManager.instance.GetSpriteFromPool(sprite);
    }
}

/// <summary>A call with a button, which nothing may cover.</summary>
[Addition]
public sealed class OfferPlate : NoticeAbovePages
{
    private const float WidthAtEdge = 300, PlaceBesideChat = 100, NewSeconds = 15;

    private static readonly List<OfferPlate> s_shown = [];

    /// <summary>It stands in for a button of the play screen, only while that is covered. So nothing gives way to it.</summary>
    public bool m_standsIn;

    /// <summary>It is lost if the player does not follow it in time. Any other one gives a page its title back after a moment, and waits on the play screen.</summary>
    public bool m_staysAbovePages;

    private float m_usualWidth, m_shownAt;

    /// <summary>One has come just now. What opens by itself gives way to it; later it stands beside that.</summary>
    public static bool IsShown => s_shown.Exists(static plate => !plate.m_standsIn && plate.IsNew);

    public bool IsNew => Clock.UnscaledTime - m_shownAt < NewSeconds;

    protected override bool IsHiddenByPage => !m_staysAbovePages && !IsNew && UIManager.instance.PageController.PageCount > 1;

    protected override bool TakesTitle => true;

    protected override float ScaleAtEdge(bool isAboveWindow) => 0.76f;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        m_usualWidth = rectTransform.Width;
    }

    protected override void WhenEnabled()
    {
        m_shownAt = Clock.UnscaledTime;
        s_shown.Add(this);
        base.WhenEnabled();
    }

    protected override void EachLateFrame()
    {
        base.EachLateFrame();
        if (IsAtEdge)
            return;
        if (IsHiddenByPage)
        {
            Put(UsualX, 0);
            return;
        }

        var isChatOpen = IsChatOpen;
        rectTransform.Width = isChatOpen ? WidthAtEdge : m_usualWidth;
        Put(isChatOpen ? PlaceBesideChat : UsualX, isChatOpen ? ScaleAtEdge(isAboveWindow: false) : 1);
    }

    protected override void WhenDisabled()
    {
        s_shown.Remove(this);
        base.WhenDisabled();
    }

    protected override void MoveToEdge(bool isAtEdge)
    {
        base.MoveToEdge(isAtEdge);
        rectTransform.Width = isAtEdge ? WidthAtEdge : m_usualWidth;
    }
}
