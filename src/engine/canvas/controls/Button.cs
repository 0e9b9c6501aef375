namespace Engine;

public class Button : Control, IClickTarget
{
    public Signal OnClick = new();

    /// <summary>Acts as if it had been clicked, if it can be used.</summary>
    public void Click()
    {
        if (IsUsable)
            OnClick.Raise();
    }

    public virtual void WhenClicked(Pointer pointer) => Click();
}
