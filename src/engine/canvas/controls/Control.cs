namespace Engine;

/// <summary>
/// What is pressed and chosen. Events reach it, also while it may not be used, unless its enabled flag is off. Its
/// target shows its state by a tint.
/// </summary>
public abstract class Control : Component, IPressTarget, IHoverTarget, ISelectTarget
{
    private const float TintSeconds = 0.08f;
    private const float PaleInk = 0.45f;
    private static readonly List<Control> Found = [];

    private int hovering;

    /// <summary>What showed the state last; the target may be another one since.</summary>
    private Graphic? shownBy;

    /// <summary>The graphic that shows the state; when missing, the one on the same object.</summary>
    [Optional] public Graphic? Target;

    /// <summary>The writing and signs on it, which turn pale while it may not be used.</summary>
    [Optional] public Graphic[] Ink = [];
    public Color HoverTint = new(0.92f, 0.92f, 0.92f);
    public Color PressedTint = new(0.75f, 0.75f, 0.75f);
    public Color DisabledTint = new(0.6f, 0.6f, 0.6f, 0.6f);

    /// <summary>An image shows these in place of its own sprite; a state without one keeps that.</summary>
    public Sprite? HoverSprite;
    public Sprite? PressedSprite;
    public Sprite? DisabledSprite;

    [Stored]
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            ShowState();
        }
    } = true;

    /// <summary>Looks as if it could not be used, but takes a press and may say why that comes to nothing.</summary>
    public bool LooksDisabled
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            ShowState();
        }
    }

    /// <summary>Whether it acts on what the player does: it is switched on, and no group above forbids it.</summary>
    public bool IsUsable => Interactable && IsLive && Group.AllowInput(Owner);

    public bool IsPressed { get; private set; }
    public bool IsHovered => hovering > 0;

    /// <summary>Looks pressed.</summary>
    protected virtual bool IsHeld => IsPressed;

    /// <summary>A template that is being filled, or a copy in the making, tells nobody.</summary>
    private protected bool MayNotify => !Owner.IsPrototype;

    /// <summary>Makes it the one selected object.</summary>
    public void Select() => CanvasSystem.Running?.Pointers.Select(Owner);

    public virtual bool TakesPointer(PointerEvent kind) => kind switch
    {
        PointerEvent.Press or PointerEvent.Hover => Enabled,
        _ => IsUsable,
    };

    public virtual void WhenPressed(Pointer pointer)
    {
        IsPressed = true;
        ShowState();
    }

    public virtual void WhenReleased(Pointer pointer)
    {
        IsPressed = false;
        ShowState();
    }

    public virtual void WhenEntered(Pointer pointer)
    {
        hovering++;
        ShowState();
    }

    public virtual void WhenLeft(Pointer pointer)
    {
        hovering = Math.Max(0, hovering - 1);
        ShowState();
    }

    public virtual void WhenSelected(Pointer? pointer) { }

    public virtual void WhenDeselected(Pointer? pointer) { }

    internal static void RefreshBelow(SceneObject item)
    {
        Found.Clear();
        item.GetAllBelow(Found);
        foreach (var control in Found)
            control.ShowState();
        Found.Clear();
    }

    protected internal override void WhenEnabled() => ShowState(0);

    protected internal override void WhenDisabled()
    {
        IsPressed = false;
        hovering = 0;
        ShowState(0);
    }

    /// <summary>Shows whether it can be used and is pressed.</summary>
    /// <param name="seconds">How long the change takes.</param>
    protected virtual void ShowState(float seconds = TintSeconds)
    {
        var graphic = Target.Exists() ? Target : Owner.Get<Graphic>();
        var isPale = !IsUsable || LooksDisabled;
        var (tint, sprite) = isPale ? (DisabledTint, DisabledSprite)
            : IsHeld ? (PressedTint, PressedSprite)
            : IsHovered ? (HoverTint, HoverSprite)
            : (Color.White, null);
        if (shownBy != graphic)
            Show(shownBy, Color.White, null, 0);
        Show(shownBy = graphic, tint, sprite, seconds);
        foreach (var ink in Ink)
            ink.FadeTint(Color.White.WithAlpha(isPale ? PaleInk : 1), seconds);
    }

    private static void Show(Graphic? graphic, Color tint, Sprite? sprite, float seconds)
    {
        if (graphic.Exists())
            graphic.FadeTint(tint, seconds);
        if (graphic is Image image)
            image.StateSprite = sprite;
    }
}
