/// <summary>The main menu, over the play field.</summary>
public sealed class UIPage_MainMenu : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_30;

    public override bool BackCulling => false;
    public override UIFadeType OpenFade => UIFadeType.None;
    public override bool OverrideBottomLayerFade => true;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_MenuMain>();
        // Paired with the call in OnClose, which passes false to undo this. A change to one needs
        // its counterpart in the other, or the layer stays hidden after the menu closes.
        UIManager.instance.HideGargetLayerByMainMenu(true);
    }

    protected override void OnClose()
    {
        base.OnClose();
        UIManager.instance.HideGargetLayerByMainMenu(false);
    }
}
