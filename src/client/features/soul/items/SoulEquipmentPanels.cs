/*
 * Shows the two soul items a character wears and the total level of each one's sphere, once for
 * the player and once for a visited character. The base class fills the slots and passes clicks on
 * them to its subclass. The player's panel redraws itself when the character list or the inventory
 * reports a change, while the preview is filled from outside through UpdateView and announces the
 * awakened form through a static event. The arrays run in parallel: a position in them is also the
 * number of the item slot and of the sphere slot.
 */
using Engine;
using Sphere = E_CHARACTER_SOUL_SPHERE_SLOT;

/// <summary>A character's two soul items, each with the total level of its sphere. The weapon comes first in every list.</summary>
public abstract class UI_SoulItemPair : BComponent
{
    public UI_ItemSlotHolderEquip[] m_SoulItemSlotHolders = [];
    /// <summary>
    /// Needs at least as many entries as there are holders, since ShowPair indexes it by the
    /// holder's position.
    /// </summary>
    public Label[] m_SoulShpereLevelTexts = [];

    protected static InvenItemClient? ItemOf(CharacterObjectData character, int side) => character.Equipments.GetEquippedSoulItem((E_CHARACTER_SOUL_ITEM_SLOT)side);

    protected abstract void OnClickEquipItem(E_ITEM_SUB_TYPE subType, ItemClient? item);

    protected override void WhenCreated()
    {
        foreach (var holder in m_SoulItemSlotHolders)
            holder.OnClick.Add(OnClickEquipItem);
    }

    protected void ShowPair(CharacterObjectData character)
    {
        foreach (var (side, holder) in m_SoulItemSlotHolders.Index())
        {
            holder.UpdateView(ItemOf(character, side));
            m_SoulShpereLevelTexts[side].Text = $"{character.SoulSphereAmplifyInfo.GetSoulSphereEnchantTotalLevel((Sphere)side)}";
        }
    }
}

/// <summary>The player's own pair, with marks for what can be raised now.</summary>
public sealed class UI_AwakenSoulEquipments : UI_SoulItemPair
{
    public UI_ItemExpressionAwakenStrongPossible[] m_ItemExpressionAwakenStrongPossible = [];
    public Image[] m_AttentionTagImages = [];
    public UIEffectLoader[] m_AttentionEffectLoader = [];
    public Button m_SoulWeaponSlotLockButton, m_SoulArmorSlotLockButton;
    public Label m_SoulWeaponSlotLockText, m_SoulArmorSlotLockText;

    public XAction<E_ITEM_SUB_TYPE, ItemClient?> OnClickItemSlot { get; } = new();

    public void RefreshSlots()
    {
        // Without a selected character the panel keeps what it last showed.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        ShowPair(character);
        foreach (var (side, mark) in m_ItemExpressionAwakenStrongPossible.Index())
            mark.UpdateView(ItemOf(character, side));
        UpdateViewSoulSphere(character);
        UpdateViewSoulItemLockSlot(E_CONTENT_TYPE.SOUL_ITEM_WEAPON, m_SoulWeaponSlotLockButton, m_SoulWeaponSlotLockText);
        UpdateViewSoulItemLockSlot(E_CONTENT_TYPE.SOUL_ITEM_TOP, m_SoulArmorSlotLockButton, m_SoulArmorSlotLockText);
    }

    public void OnClose()
    {
        foreach (var holder in m_SoulItemSlotHolders)
            holder.OnClose();
    }

    public void OnClickSoulAmplify(int amplifySlot)
    {
        UIPage_AwakenSoulAmplify.TabType = amplifySlot;
        UIManager.instance.PageController.Open<UIPage_AwakenSoulAmplify>();
    }

    public void OnClickSoulWeaponSlotLock() => UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.SOUL_ITEM_WEAPON);

    public void OnClickSoulArmorSlotLock() => UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.SOUL_ITEM_TOP);

    /// <summary>
    /// The item may be null and is passed on as it is, so listeners have to expect that.
    /// </summary>
    protected override void OnClickEquipItem(E_ITEM_SUB_TYPE subType, ItemClient? item) => OnClickItemSlot.DoEach(subType, item);

    protected override void WhenEnabled()
    {
        // Both listeners ignore what changed and redraw the whole panel. The direct call after
        // them fills it at once instead of waiting for the first change.
        WhileShown.Listen(CharacterManager.instance.CharacterObjectDataList, (_, _) => RefreshSlots());
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => RefreshSlots());
        RefreshSlots();
    }

    private static void UpdateViewSoulItemLockSlot(E_CONTENT_TYPE content, Button button, Label text)
    {
        // The lock button is shown only while the content is locked, but its text is set in either
        // case.
        var limits = UserDataStorage.ContentLimitInfo.Value;
        (button.Owner.Active, text.Text) = (limits.IsContentLock(content, 0, 0), limits.GetLockText(content));
    }

    private void UpdateViewSoulSphere(CharacterObjectData character)
    {
        foreach (var (side, mark) in m_AttentionTagImages.Index())
        {
            // The tag asks the player's stored sphere data for a next level, while the effect only
            // needs an item in the slot, so either can show without the other. An empty slot whose
            // sphere can rise has the tag but no effect.
            mark.Owner.Active = UserDataStorage.SoulSphereAmplifyInfo.Value.IsExistNextLevelSphere((Sphere)side);
            m_AttentionEffectLoader[side].Owner.Active = ItemOf(character, side) is not null;
        }
    }
}

/// <summary>The pair of a visited character. While it is open, the page shows that character's awakened form.</summary>
public sealed class UI_AwakenSoulEquipmentPreview : UI_SoulItemPair
{
    public SceneObject m_Alarm;

    /// <summary>
    /// Static, so it outlives any one preview: whoever adds a handler has to remove it.
    /// </summary>
    public static XAction<bool> OnOpenAwakenSoulItemMode { get; } = new();

    public XAction OnClose { get; } = new();
    public CharacterObjectData? CharData { get; private set; }

    public void UpdateView(CharacterObjectData? charaData)
    {
        // Stored before the null check, so that OnClickSoulAmplify never hands the previous
        // character to its popup. The slots keep their last content when this is null.
        CharData = charaData;
        if (charaData is null)
            return;

        ShowPair(charaData);
        UpdateViewAwakenTransform(true);
    }

    public void UpdateViewAwakenTransform(bool show)
    {
        // Without a visited figure neither the alarm nor the event is touched.
        if (UIPage_Visit.GetOtherUserCharacterObject() is var figure && !figure.Exists())
            return;

        m_Alarm.Active = !figure.CanAwakenTransform();
        OnOpenAwakenSoulItemMode.DoEach(show);
    }

    public void OnClickSoulAmplify(int amplifySlot) => UIManager.instance.Open<UI_AwakenSoulAmplifyInfo_Popup>().UpdateViewSoulShpereInfo(CharData, amplifySlot);

    public void OnAwakenSoulEquipmentPreviewClose()
    {
        // The form is switched off before the wings are worked out again, and the handlers of
        // OnClose run after both. They are called even without a figure.
        UpdateViewAwakenTransform(false);
        if (UIPage_Visit.GetOtherUserCharacterObject() is var figure && figure.Exists())
            figure.UpdateWingVisible();
        OnClose.DoEach();
    }

    protected override void OnClickEquipItem(E_ITEM_SUB_TYPE subType, ItemClient? item)
    {
        if (item is not null)
            UI_ItemInfoPopupBoth.ShowLeft(item, false);
    }
}
