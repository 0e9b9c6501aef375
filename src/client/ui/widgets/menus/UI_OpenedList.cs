using Engine;

/// <summary>A list that unfolds in a screen. The back key folds it before it closes the screen.</summary>
public class UI_OpenedList : UIPopup
{
    public override bool OnDownBackButton()
    {
        SetActiveObject(false);
        return true;
    }
}
