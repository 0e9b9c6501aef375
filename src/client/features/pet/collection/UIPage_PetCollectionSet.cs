/// <summary>The sets that pets belong to, and what the player's collection gives.</summary>
public sealed class UIPage_PetCollectionSet : UIPageBase
{
    /// <summary>The list opens at the set of this pet; 0 for none.</summary>
    public static int PetItemIndex { get; set; }

    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_PetCollectionSet_17008049;

    protected override void OnOpen() => LoadUILocked<UI_Pet_CollectEffect>(ScreenLockKeys.LOAD_PETCOLLECTIONSET_WAIT, (_, _) => base.OnOpen());
}
