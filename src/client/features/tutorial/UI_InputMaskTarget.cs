using Engine;

/// <summary>Lets the masks of tutorials find a control by name. Controls may share one.</summary>
[Addition]
public sealed class UI_InputMaskTarget : Component
{
    public string m_TargetName = "";

    /// <summary>They do the same as the control, so a mask that lets it be pressed lets them pass too.</summary>
    public Key[] m_Keys = [];

    /// <summary>The control's own rectangle, which it has registered.</summary>
    public Box? RectTransformPool { get; private set; }

    protected override void WhenEnabled()
    {
        RectTransformPool = Box.Of(Owner);
        if (GameAppPrePlay.IsPrePlay || Registered() is not { } targets || targets.Contains(RectTransformPool))
            return;

        targets.Add(RectTransformPool);
    }

    protected override void WhenDisabled() => Registered()?.Remove(RectTransformPool!);

    private List<Box>? Registered()
    {
        var tutorials = TutorialManager.instance;
        if (!tutorials.Exists())
            return null;
        if (!tutorials.InputMaskTargets.TryGetValue(m_TargetName, out var targets))
            tutorials.InputMaskTargets.Add(m_TargetName, targets = []);
        return targets;
    }
}
