/*
 * Gives the page its title and loads the UI_Artifact screen when it opens.
 */
using Engine;

/// <summary>The artifacts with their slots.</summary>
public sealed class UIPage_Artifact : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.ARTIFACT_NAME;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUILocked<UI_Artifact>(nameof(UI_Artifact));
    }
}
