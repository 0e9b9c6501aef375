using System.Numerics;
using Engine;

/// <summary>
/// A screen. It is made, found and deleted through the <see cref="UIManager"/>; what it shows are public fields that its
/// template fills. Set it up in <see cref="OnAwake"/>.
/// </summary>
[PlainTemplate]
public class UIBase : BComponent
{
    private UIFrame? m_uiFrame;
    private bool closed;

    /// <summary>Where it lives; missing on a part of another screen.</summary>
    public UIFrame uiFrame => m_uiFrame!;

    /// <summary>It was closed for good and is gone at the end of the frame.</summary>
    public bool Closed
    {
        get => closed;
        protected set => closed = value;
    }

    public void LinkComponents() => m_uiFrame = Owner.Get<UIFrame>();

    public void SetPosition(Vector2 position) => uiFrame.SetAnchoredPosition(position);

    public void MovePosition(Vector2 offset) => uiFrame.MoveAnchoredPosition(offset);

    protected override void WhenCreated()
    {
        LinkComponents();
        OnAwake();
    }

    public virtual void OnAwake() { }

    /// <param name="message">Carries the message components; see <see cref="UIMessageBroadcaster"/>.</param>
    public virtual void OnUIMessageReceive(SceneObject message) { }

    /// <summary>It has made room for something that matters more, or is back.</summary>
    public virtual void OnStepAside(bool aside) { }

    public virtual void Open() { }

    /// <summary>Ends the screen. Whoever only wants to hide it deactivates its object.</summary>
    public virtual void Close()
    {
        if (UIManager.instance.Exists())
            UIManager.instance.Delete(m_uiFrame);
        closed = true;
    }
}
