/*
 * Leads to pages that have to show a certain part of theirs once they are up. The soul ways ask
 * the lock and then hand over to OpenSoulInventory or OpenAwakenSoulAmplify, which ask none
 * themselves. Those two reach the screen by one of two routes: a static load event if the page is
 * not loaded yet, or WhenLoaded if it is. Runes use a coroutine that waits between opening the
 * page and setting its state, and moonstones are left to MoonstoneManager once the lock allows it.
 */
using System.Collections;
using Engine;

// Awakening, soul items, runes and moonstones: pages that open on a part of theirs.
public partial class LinkToContentsInfomation
{
    /// <summary>
    /// These numbers go to SelectTab of the view as they are, and IsValidSoulInvenTabIndex accepts
    /// just these three.
    /// </summary>
    private const int SoulWeapons = 0;
    private const int SoulArmor = 1;
    private const int SoulMaterials = 2;

    /// <summary>
    /// Asks neither the lobby nor the lock; the private Awaken does both before it calls this.
    /// </summary>
    public void OpenAwakenUI(UI_Awaken.BoardType boardType) => Pages.Open<UIPage_Awaken>().ReservedAwakenBoardType(boardType);

    /// <summary>Calls back with the screen of the soul items, once it has loaded.</summary>
    public void OpenSoulInventory(Action<UI_AwakenSoulInfo>? onInvenOpenColmplete)
    {
        // A page that lies below another has loaded its screen already.
        var isOpen = Pages.IsLoaded<UIPage_SoulItemInventory>();
        // The handler is added before Open, so that a load which finishes at once is not missed.
        // Adding a null callback changes nothing.
        if (!isOpen)
            UIPage_SoulItemInventory.OnLoadCompletedEvent += onInvenOpenColmplete;
        Pages.Open<UIPage_SoulItemInventory>();
        if (isOpen)
            WhenLoaded(onInvenOpenColmplete);
    }

    public static bool IsValidSoulInvenTabIndex(int index) => index is SoulWeapons or SoulArmor or SoulMaterials;

    public void SelectSoulInvenTab(UI_AwakenSoulInfo view, int tabIndex)
    {
        // An index outside 0 to 2 leaves the view on its tab: 1 selects the armor, 3 does nothing.
        if (IsValidSoulInvenTabIndex(tabIndex))
            view.SelectTab(tabIndex, false);
    }

    public void OpenAwakenSoulAmplify()
    {
        // Read before Open, because opening the page may change the answer and with it the route.
        var isOpen = Pages.IsLoaded<UIPage_AwakenSoulAmplify>();
        if (!isOpen)
            UIPage_AwakenSoulAmplify.OnLoadCompletedEvent += static view => view.SelectTab();
        Pages.Open<UIPage_AwakenSoulAmplify>();
        if (isOpen)
            WhenLoaded<UI_AwakenSoulAmplify>(static view => view.SelectTab());
    }

    public void OpenRuneDevelopment(UI_Rune.States states)
    {
        if (!IsContentLocked(E_CONTENT_TYPE.RUNE))
            UIManager.instance.StartRoutine(CoOpenRuneDevelopment(states));
    }

    /// <summary>
    /// False means either that the content is locked and its guide was shown, or that the manager's
    /// own call returned false.
    /// </summary>
    public bool OpenMoonstoneDevelopment(MoonstoneManager.DevelopTypes developType) =>
        !IsContentLocked(E_CONTENT_TYPE.MOONSTONE) && MoonstoneManager.OpenMoonstoneDevelopmentImpl(developType);

    [ContentsLink(ContentsLinks.RUNE)] private void Rune() => OpenRuneDevelopment(UI_Rune.States.None);

    [ContentsLink(ContentsLinks.RUNEGROW)] private void RuneGrow() => OpenRuneDevelopment(UI_Rune.States.DevReinforce);

    [ContentsLink(ContentsLinks.RUNEUPGRADE)] private void RuneUpgrade() => OpenRuneDevelopment(UI_Rune.States.DevUpgrade);

    [ContentsLink(ContentsLinks.RUNECOMPOSITION)] private void RuneComposition() => OpenRuneDevelopment(UI_Rune.States.DevCompose);

    [ContentsLink(ContentsLinks.MOONSTONE)]
    private void Moonstone()
    {
        if (!IsContentLocked(E_CONTENT_TYPE.MOONSTONE))
            MoonstoneManager.OpenMoonstoneImpl();
    }

    [ContentsLink(ContentsLinks.AWAKEN)] private void Awaken() => Awaken(UI_Awaken.BoardType.Info);

    [ContentsLink(ContentsLinks.AWAKEN_QUEST)] private void AwakenQuest() => Awaken(UI_Awaken.BoardType.Quest);

    [ContentsLink(ContentsLinks.SOUL_ITEM)]
    private void SoulItem() => OpenSouls(E_CONTENT_TYPE.SOUL_ITEM_INVENTORY, static view => view.CloseItemInfoPopUp());

    /// <summary>
    /// The soul links share a page but not a lock: this one asks SOUL_ITEM_TOP, so it can be closed
    /// while SOUL_ITEM_WEAPON is open.
    /// </summary>
    [ContentsLink(ContentsLinks.SOUL_ITEM_TOP)] private void SoulItemTop() => OpenSouls(E_CONTENT_TYPE.SOUL_ITEM_TOP, SoulArmor);

    [ContentsLink(ContentsLinks.SOUL_ITEM_WEAPON)] private void SoulItemWeapon() => OpenSouls(E_CONTENT_TYPE.SOUL_ITEM_WEAPON, SoulWeapons);

    [ContentsLink(ContentsLinks.SOUL_ITEM_ETC)] private void SoulItemEtc() => OpenSouls(E_CONTENT_TYPE.SOUL_ITEM_INVENTORY, SoulMaterials);

    [ContentsLink(ContentsLinks.SOUL_ITEM_ENCHANT)]
    private void SoulItemEnchant() => OpenSouls(E_CONTENT_TYPE.SOUL_ITEM_ENCHANT, view =>
    {
        view.ShowUIItemDevelopment(ItemGrowTypes.SoulItemStrong, null);
        SelectSoulInvenTab(view, SoulArmor);
    });

    [ContentsLink(ContentsLinks.SOUL_SPHERE)]
    private void SoulSphere()
    {
        // Leaves TabType as it is, while the overload with a slot writes it first.
        if (!IsContentLocked(E_CONTENT_TYPE.SOUL_SPHERE_ENCHANT))
            OpenAwakenSoulAmplify();
    }

    [ContentsLink(ContentsLinks.SOUL_SPHERE_TOP)] private void SoulSphereTop() => SoulSphere(E_CHARACTER_SOUL_SPHERE_SLOT.TOP);

    [ContentsLink(ContentsLinks.SOUL_SPHERE_WEAPON)] private void SoulSphereWeapon() => SoulSphere(E_CHARACTER_SOUL_SPHERE_SLOT.WEAPON);

    private void Awaken(UI_Awaken.BoardType boardType)
    {
        if (!IsRefusedInLobby() && !IsContentLocked(E_CONTENT_TYPE.AWAKEN))
            OpenAwakenUI(boardType);
    }

    private void SoulSphere(E_CHARACTER_SOUL_SPHERE_SLOT sphere)
    {
        if (IsContentLocked(E_CONTENT_TYPE.SOUL_SPHERE_ENCHANT))
            return;

        // The slot travels in this static field, because OpenAwakenSoulAmplify calls SelectTab
        // without an argument. It has to be written before that call.
        UIPage_AwakenSoulAmplify.TabType = (int)sphere;
        OpenAwakenSoulAmplify();
    }

    private void OpenSouls(E_CONTENT_TYPE contentType, Action<UI_AwakenSoulInfo> then)
    {
        if (!IsContentLocked(contentType))
            OpenSoulInventory(then);
    }

    private void OpenSouls(E_CONTENT_TYPE contentType, int tab) => OpenSouls(contentType, view =>
    {
        view.CloseItemInfoPopUp();
        SelectSoulInvenTab(view, tab);
    });

    private static void WhenLoaded<T>(Action<T>? then) where T : UIBase => UIManager.instance.GetOrNewAsync<T>((_, screen) =>
    {
        // The callback is skipped when the fetched screen is null or of another type.
        if (screen is T view)
            then?.Invoke(view);
    });

    private static IEnumerator CoOpenRuneDevelopment(UI_Rune.States states)
    {
        var page = Pages.Open<UIPage_Rune>();
        // Gives the page StepSeconds to come up before the state is set on it.
        yield return Wait.Seconds(StepSeconds);
        page.OpenRuneDevelopment(states);
    }
}
