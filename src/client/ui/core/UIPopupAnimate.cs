using Engine;

/// <summary>
/// Opens and closes with clips of its template: <c>&lt;Clip Trigger="Show" … OnEnd="OnOpen" /&gt;</c> and
/// <c>&lt;Clip Trigger="Hide" … OnEnd="OnClose" /&gt;</c>. Without them it is open, or closed, at once.
/// </summary>
public abstract class UIPopupAnimate : UIPopupMoving
{
    [Optional] public SceneObject? contents;

    public bool IsShown => opened;
    public bool OpenAnimEnd => OpenTweenEnd;
    public bool CloseAnimEnd => CloseTweenEnd;

    public override void Open()
    {
        if (!BeginOpening())
            return;

        ShowContents(true);
        if (!Play("Show"))
            OnOpen();
    }

    public override void Close(float delay)
    {
        if (BeginClosing() && !Play("Hide"))
            OnClose();
    }

    protected override void OnClose()
    {
        ShowContents(false);
        base.OnClose();
    }

    private void ShowContents(bool show)
    {
        if (contents.Exists())
            contents.Active = show;
    }

    private bool Play(string trigger)
    {
        foreach (var component in Owner.Components)
        {
            if (component is Clip clip && clip.Trigger == trigger)
            {
                clip.Play();
                return true;
            }
        }
        return false;
    }
}
