using Engine;

/// <summary>A tab of the achievements, which is marked while one of them has a reward.</summary>
public sealed class UI_TabButton_Achieve : UI_TabButton_Basic
{
    public SceneObject? AttentionIndicator => m_uiTagAttention;
}

/// <summary>The tabs of the artifacts, which glow when they are selected and when they are complete.</summary>
public class UI_TabControl_Artifact : UI_TabControl_Basic
{
    [Optional] public UIEffectLoader? AllActivated;
}

/// <inheritdoc cref="UI_TabControl_Artifact"/>
public class UI_TabButton_Artifact : UI_TabButton_Basic
{
    [Optional] public SceneObject? Activated;
    [Optional] public UIEffectLoader? Selected;
    [Optional] public UIEffectLoader? Activation;

    public override void SetSelect(bool isSelected)
    {
        base.SetSelect(isSelected);
        Play(Selected, isSelected);
    }

    public void SetActivated(bool activated)
    {
        if (!Activated.Exists())
            return;

        Activated.Active = activated;
        Play(Activation, activated);
    }

    private static void Play(UIEffectLoader? effect, bool plays)
    {
        if (!effect.Exists())
            return;

        if (plays)
            effect.Play();
        else
            effect.Stop();
    }
}
