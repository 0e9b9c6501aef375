/// <summary>A screen that fills its page: the back key does what the top bar's button does.</summary>
public abstract class PageScreen : UIPopup
{
    public override bool OnDownBackButton()
    {
        UIManager.instance.uiGameSystemTopBar.OnClickPrevButton();
        return true;
    }
}
