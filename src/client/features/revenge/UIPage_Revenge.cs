/// <summary>The player's killers, and his revenge.</summary>
public sealed class UIPage_Revenge : UIPageBase
{
    private const string LockKey = ScreenLockKeys.OPEN_REVENGE;

    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_Revenge_100099;

    protected override void OnOpen()
    {
        UI_ScreenLock.Lock(LockKey);
        LoadUIAsync<UI_Revenge>((_, screen) =>
        {
            base.OnOpen();
            screen.SetActiveObject(true);
            UI_ScreenLock.Unlock(LockKey);
        });
    }

    protected override void OnClose()
    {
        base.OnClose();
        UI_ScreenLock.Unlock(LockKey);
    }
}
