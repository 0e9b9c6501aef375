using Engine;

/// <summary>The slots of a soul sphere and what they add.</summary>
[PlainTemplate(false)]
public partial class UI_AwakenSoulAmplify : UIPopup
{
    /// <summary>Shows the sphere of <see cref="UIPage_AwakenSoulAmplify.TabType"/>.</summary>
    public void SelectTab() { }
}
