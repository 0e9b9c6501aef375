using Engine;

/// <summary>An area that decides by its shape whether a press is meant for it.</summary>
public interface IHitImageHandler
{
    bool IsHit(Pointer eventData);

    void OnPointerDownByHit();

    /// <summary>Comes once for every press.</summary>
    void OnPointerUpByHit();

    /// <summary>Pressed and let go on the same area.</summary>
    void OnPointerClickByHit();
}

/// <summary>Leads presses to the area below it that they hit.</summary>
[Addition]
public sealed class HitImageContainer : BComponent, IPressTarget, IHoverTarget
{
    private IHitImageHandler[] m_Handlers = [];
    private IHitImageHandler? m_DownHandler;

    public void WhenPressed(Pointer pointer)
    {
        m_DownHandler = At(pointer);
        m_DownHandler?.OnPointerDownByHit();
    }

    public void WhenReleased(Pointer pointer)
    {
        var pressed = m_DownHandler;
        Let();
        if (pressed is not null && At(pointer) == pressed)
            pressed.OnPointerClickByHit();
    }

    public void WhenEntered(Pointer pointer) { }

    public void WhenLeft(Pointer pointer) => Let();

    protected override void WhenCreated() => m_Handlers = Owner.GetAllBelow<IHitImageHandler>();

    private IHitImageHandler? At(Pointer pointer) => Array.Find(m_Handlers, handler => handler.IsHit(pointer));

    private void Let()
    {
        var pressed = m_DownHandler;
        m_DownHandler = null;
        pressed?.OnPointerUpByHit();
    }
}
