/*
 * Opens the inventory page and then brings it to a bag, a way of growing items or the costumes.
 * The links lead through Grow or UIEquip to Open_UIPage_Inventory, which starts a routine, because
 * the character panel may not be loaded yet. The routine waits for the screen lock to end, finds
 * the panel and sets it up. None for the growth or the bag means that this step is skipped.
 */
using System.Collections;
using Engine;

// The inventory, opened where the player needs it.
public partial class LinkToContentsInfomation
{
    /// <summary>The ways to the bags.</summary>
    public sealed class UIEquip(LinkToContentsInfomation parent)
    {
        private readonly LinkToContentsInfomation m_Parent = parent;

        [ContentsLink(ContentsLinks.EQUIP_ETC)] public void OpenMaterial() => Open(ItemPartTypes.MATERIAL);

        [ContentsLink(ContentsLinks.EQUIP_SOULSTONE)] public void OpenSoulstone() => Open(ItemPartTypes.SOULSTONE);

        [ContentsLink(ContentsLinks.EQUIP_WEAPON)] public void OpenWeapon() => Open(ItemPartTypes.WEAPON);

        [ContentsLink(ContentsLinks.EQUIP_ARMOR)] public void OpenArmor() => Open(ItemPartTypes.ARMOR);

        [ContentsLink(ContentsLinks.EQUIP_ACC)] public void OpenAccessory() => Open(ItemPartTypes.ACCESSORY);

        [ContentsLink(ContentsLinks.EQUIP_WING)] public void OpenWing() => Open(ItemPartTypes.WING);

        [ContentsLink(ContentsLinks.EQUIPGROW_WEAPON)] public void OpenGrowWeapon() => Grow(ItemPartTypes.WEAPON);

        [ContentsLink(ContentsLinks.EQUIPGROW_ARMOR)] public void OpenGrowArmor() => Grow(ItemPartTypes.ARMOR);

        [ContentsLink(ContentsLinks.EQUIPGROW_ACC)] public void OpenGrowAccessory() => Grow(ItemPartTypes.ACCESSORY);

        /// <summary>
        /// Chooses a bag only; None as the growth type skips ShowGrowth.
        /// </summary>
        private void Open(ItemPartTypes partType) => m_Parent.Open_UIPage_Inventory(ItemGrowTypes.None, partType);

        private void Grow(ItemPartTypes partType) => m_Parent.Open_UIPage_Inventory(ItemGrowTypes.ItemLevelup, partType);
    }

    private const float StepSeconds = 0.1f;

    private readonly UIEquip m_UIEquip;

    /// <param name="devType">How items grow; None leaves it.</param>
    /// <param name="partType">The bag; None leaves it.</param>
    public void Open_UIPage_Inventory(ItemGrowTypes devType, ItemPartTypes partType)
    {
        // Nothing is opened if the awakened transformation forbids it, so the check stands before
        // the routine starts.
        if (UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
            UIManager.instance.StartRoutine(CoOpen_UIPage_Inventory(devType, partType, costume: false));
    }

    /// <summary>
    /// With None for both, only the costume flag decides what the panel shows.
    /// </summary>
    [ContentsLink(ContentsLinks.EQUIPCOSTUME)]
    public void Open_UIPage_InventoryCostume() =>
        UIManager.instance.StartRoutine(CoOpen_UIPage_Inventory(ItemGrowTypes.None, ItemPartTypes.None, costume: true));

    [ContentsLink(ContentsLinks.EQUIP)] private void Equip() => Grow(ItemGrowTypes.None);

    [ContentsLink(ContentsLinks.EQUIPGROW)] private void EquipGrow() => Grow(ItemGrowTypes.ItemLevelup);

    [ContentsLink(ContentsLinks.EQUIPUPGRADE)] private void EquipUpgrade() => Grow(ItemGrowTypes.ItemUpgrade);

    [ContentsLink(ContentsLinks.EQUIPCOMOSITION)] private void EquipComosition() => Grow(ItemGrowTypes.ItemCompose);

    [ContentsLink(ContentsLinks.EQUIPPOLISH)] private void EquipPolish() => Grow(ItemGrowTypes.itemPolishing);

    [ContentsLink(ContentsLinks.EQUIPLEVELUP)] private void EquipLevelup() => Grow(ItemGrowTypes.ItemOverLevel);

    [ContentsLink(ContentsLinks.EQUIPREINFORCE)] private void EquipReinforce() => Grow(ItemGrowTypes.ItemStrong, E_CONTENT_TYPE.MAGICENCHANT);

    /// <summary>
    /// Leaves the bag as it is, whereas SpiritStoneDecompose uses the same growth type and selects
    /// the soulstones.
    /// </summary>
    [ContentsLink(ContentsLinks.DECOMPOSE)] private void Decompose() => Grow(ItemGrowTypes.ItemDecomposition);

    [ContentsLink(ContentsLinks.SPIRITSTONEEQUIP)] private void SpiritStoneEquip() => Grow(ItemGrowTypes.SoulStone_Equip);

    [ContentsLink(ContentsLinks.SPIRITSTONEGROW)] private void SpiritStoneGrow() => Grow(ItemGrowTypes.SoulStone_Levelup);

    [ContentsLink(ContentsLinks.SPIRITSTONEGRADE)] private void SpiritStoneGrade() => Grow(ItemGrowTypes.SoulStone_Upgrade);

    [ContentsLink(ContentsLinks.SPIRITSTONEWORK)] private void SpiritStoneWork() => Grow(ItemGrowTypes.SoulStone_Craft);

    [ContentsLink(ContentsLinks.SPIRITSTONEDECOMPOSE)]
    private void SpiritStoneDecompose() => Open_UIPage_Inventory(ItemGrowTypes.ItemDecomposition, ItemPartTypes.SOULSTONE);

    [ContentsLink(ContentsLinks.WINGGROW)] private void WingGrow() => Grow(ItemGrowTypes.ItemLevelup, E_CONTENT_TYPE.WING_SLOTLIMIT);

    [ContentsLink(ContentsLinks.WINGREINFORCE)] private void WingReinforce() => Grow(ItemGrowTypes.ItemStrong);

    [ContentsLink(ContentsLinks.ATTRIBUTE_GROW)] private void EquipAttribute() => Grow(ItemGrowTypes.ItemAttribute);

    private void Grow(ItemGrowTypes growType) => Open_UIPage_Inventory(growType, ItemPartTypes.None);

    /// <summary>
    /// For growth that has a content lock of its own: reinforcing by MAGICENCHANT and wing growth
    /// by WING_SLOTLIMIT. The other growth links do not ask for a lock here.
    /// </summary>
    private void Grow(ItemGrowTypes growType, E_CONTENT_TYPE contentType)
    {
        if (!IsContentLocked(contentType))
            Grow(growType);
    }

    private IEnumerator CoOpen_UIPage_Inventory(ItemGrowTypes devType, ItemPartTypes partType, bool costume)
    {
        var characterInfo = UIManager.instance.GetLoadedUI<UI_CharacterInfo>();
        // Must be read before the page opens, since opening can make the panel live and hide
        // whether it was open already.
        var isActive = characterInfo.Exists() && characterInfo.IsLive;
        Pages.Open<UIPage_Inventory>();
        // Waits once before it first asks for the lock, which gives the opening time to set it. If
        // the lock ends after 0.25 seconds, the test at about 0.3 seconds lets the routine go on.
        do
            yield return Wait.Seconds(StepSeconds);
        while (UI_ScreenLock.IsLock(ScreenLockKeys.OPEN_INVENTORY));

        // The first search may have come before the panel was loaded, so it is repeated now.
        if (!characterInfo.Exists())
            characterInfo = UIManager.instance.GetLoadedUI<UI_CharacterInfo>();
        yield return null;
        // If the panel is still not there, the routine ends quietly with the page left open.
        if (!characterInfo.Exists())
            yield break;

        // True only when the link itself brought up the panel; one that was already open gives
        // false.
        characterInfo.PrevCloseCharInfo = !isActive;
        // The link may be one of an item in the bag.
        characterInfo.HideItemPopups();
        // Ends here, so a growth type or bag passed along with costume would be ignored.
        if (costume)
        {
            characterInfo.OnClickCostumeInfo();
            yield break;
        }
        // Growth goes first and the bag last, so the tab selected at the end is the one asked for.
        // The enum's number serves as the tab's index.
        if (devType != ItemGrowTypes.None)
            ShowGrowth(characterInfo, devType, partType, isActive);
        if (partType != ItemPartTypes.None)
            characterInfo.SelectTab((int)partType, false);
    }

    private static void ShowGrowth(UI_CharacterInfo characterInfo, ItemGrowTypes devType, ItemPartTypes partType, bool wasActive)
    {
        var growth = characterInfo.ItemDev;
        // With no growth panel yet, the character panel is asked to show one for this type, and
        // there is no earlier tab to remember.
        if (!growth.Exists())
        {
            characterInfo.ShowUIItemDevelopment(devType, null, partType);
            return;
        }
        // The tab selected so far is put on the stack before Init gets the new type; afterwards
        // SelectedTab might no longer tell it. A panel that was open before adds nothing.
        if (!wasActive)
            characterInfo.AddStackGrawType(growth.SelectedTab);
        characterInfo.RefreshInventory_ItemPartTab(devType, null, partType);
        growth.Init(devType, null, partType);
    }
}
