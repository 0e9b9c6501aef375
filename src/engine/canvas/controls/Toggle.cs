/*
 * Holds an on/off state that clicks, code and the group all change through Switch. Switch stores
 * the state, fades the mark, has the group turn the others off and then tells listeners. The group
 * knows the toggle only from WhenEnabled to WhenDisabled.
 */
namespace Engine;

public class Toggle : Control, IClickTarget
{
    public Signal<bool> OnChange = new();

    /// <summary>Seen while it is on.</summary>
    [Optional] public Graphic? Mark;

    /// <summary>Of the toggles of one group only one is on.</summary>
    [Optional] public ToggleGroup? Group;

    private bool isOn;

    [Stored]
    public bool IsOn
    {
        get => isOn;
        set => Switch(value);
    }

    /// <param name="notify">Without it the mark changes and nobody is told.</param>
    public void Switch(bool on, bool notify = true)
    {
        // The group lets its toggle go off only if AllowsNone is set or while it is itself
        // switching others off.
        if (isOn == on || (!on && MayNotify && Group.Exists() && !Group.MayGoOff(this)))
            return;

        isOn = on;
        ShowMark(ShowSeconds);
        if (!MayNotify)
            return;

        // The others go off first, so their listeners hear false before this one's hear true.
        if (on && Group.Exists())
            Group.SwitchOthersOff(this, notify);
        if (notify)
            OnChange.Raise(on);
    }

    public virtual void WhenClicked(Pointer pointer)
    {
        if (IsUsable)
            IsOn = !IsOn;
    }

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        if (Group.Exists())
            Group.Add(this);
        ShowMark(0);
    }

    protected internal override void WhenDisabled()
    {
        base.WhenDisabled();
        if (Group.Exists())
            Group.Remove(this);
    }

    private const float ShowSeconds = 0.1f;

    private void ShowMark(float seconds)
    {
        if (Mark.Exists())
            Mark.FadeTint(isOn ? Color.White : Color.White.WithAlpha(0), seconds);
    }
}
