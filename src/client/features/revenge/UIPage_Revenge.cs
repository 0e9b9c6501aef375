/// <summary>The player's killers, and his revenge.</summary>
public sealed class UIPage_Revenge : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_Revenge_100099;

    /// <summary>
    /// Base opening and activation both run inside the load callback, because they need the screen
    /// to be handed over first.
    /// </summary>
    protected override void OnOpen() => LoadUILocked<UI_Revenge>(ScreenLockKeys.OPEN_REVENGE, (_, screen) =>
    {
        base.OnOpen();
        screen.SetActiveObject(true);
    });
}
