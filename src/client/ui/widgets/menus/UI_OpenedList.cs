using Engine;

/// <summary>A list that unfolds in a screen. A press beside it folds it, and the back key does so before it closes the screen.</summary>
public class UI_OpenedList : UIPopup
{
    public override void OnAwake() => Owner.Add<UI_ClickOutsideChecker>().OnTouchOutside.Add(() => SetActiveObject(false));

    public override bool OnDownBackButton()
    {
        SetActiveObject(false);
        return true;
    }
}
