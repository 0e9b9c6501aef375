/// <summary>Friends, requests and the search for characters.</summary>
public sealed class UIPage_Friend : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_Friend_100098;

    protected override void OnOpen() => LoadUILocked<UI_Friend>(ScreenLockKeys.OPEN_FRIEND, (_, screen) =>
    {
        base.OnOpen();
        screen.SetActiveObject(true);
    });
}
