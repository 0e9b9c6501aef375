/// <summary>The lobby. The way back leads to the last field.</summary>
public partial class UIPage_Lobby : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ApplyMenuSoundPreset => false;

    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_07;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_Dashboard>();
        OnPrevEvent = ReturnToField;
    }

    public void ReturnToField()
    {
        // Subscribed before the load is requested, so that even an early join reaches the handler.
        SceneManager.instance.OnSceneJoinComplete.Add(OnSceneJoinComplete);
        // GetLastField falls back to the realm's first map; 0 is passed only when that is missing
        // too.
        GameApp.LoadFieldBySceneID(SceneManager.instance.Sequence.GetLastField()?.SceneID ?? 0, E_FIELD_JOIN_TYPE.REALM);
    }

    private static void OnSceneJoinComplete()
    {
        // Comes before the early return, so that each subscription serves one join whether or not
        // the menu opens.
        SceneManager.instance.OnSceneJoinComplete.Remove(OnSceneJoinComplete);
        if (!UIManager.instance.OpenMainMenuWhenReturn)
            return;

        // Cleared here, or the next return would open the menu again.
        UIManager.instance.OpenMainMenuWhenReturn = false;
        DirectionManager.instance.Add(static (_, _) => UIManager.instance.PageOpenDirection<UIPage_MainMenu>(), new DirectionParameter(DirectionType.MainMenu, 0), null);
    }
}
