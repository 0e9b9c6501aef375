/// <summary>Friends, requests and the search for characters.</summary>
public sealed class UIPage_Friend : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_Friend_100098;

    protected override void OnOpen()
    {
        UI_ScreenLock.Lock(ScreenLockKeys.OPEN_FRIEND);
        LoadUIAsync<UI_Friend>((_, screen) =>
        {
            base.OnOpen();
            screen.SetActiveObject(true);
            UI_ScreenLock.Unlock(ScreenLockKeys.OPEN_FRIEND);
        });
    }

    protected override void OnClose()
    {
        base.OnClose();
        UI_ScreenLock.Unlock(ScreenLockKeys.OPEN_FRIEND);
    }
}
