using Engine;

/// <summary>Leads the eye to the chosen target.</summary>
[PlainTemplate(false)]
public partial class UI_TargetingGuide : UIBase
{
    public void Show() => SetActiveObject(true);

    public void Hide() => SetActiveObject(false);
}
