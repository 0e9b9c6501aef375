/// <summary>The sets that pets belong to, and what the player's collection gives.</summary>
public sealed class UIPage_PetCollectionSet : UIPageBase
{
    /// <summary>The list opens at the set of this pet; 0 for none.</summary>
    public static int PetItemIndex { get; set; }

    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_PetCollectionSet_17008049;

    protected override void OnOpen()
    {
        UI_ScreenLock.Lock(ScreenLockKeys.LOAD_PETCOLLECTIONSET_WAIT);
        LoadUIAsync<UI_Pet_CollectEffect>((_, _) =>
        {
            base.OnOpen();
            UI_ScreenLock.Unlock(ScreenLockKeys.LOAD_PETCOLLECTIONSET_WAIT);
        });
    }

    protected override void OnClose()
    {
        UI_ScreenLock.Unlock(ScreenLockKeys.LOAD_PETCOLLECTIONSET_WAIT);
        base.OnClose();
    }
}
