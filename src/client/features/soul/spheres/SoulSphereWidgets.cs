/*
 * Draws soul spheres: a base screen that matches table slots to widgets, a popup for another
 * character, and small widgets for a slot, a material and a change of value. ShowSphere reads
 * levels from the character it is given, which need not be the selected one. The slot widget keeps
 * its table row but not its level; it is told what to show and reports clicks through
 * OnSoulSphereSlot.
 */
using Engine;
using Sphere = E_CHARACTER_SOUL_SPHERE_SLOT;

/// <summary>The slots of a sphere, with its total level and ratio.</summary>
public abstract class UI_SoulSphereScreen : UIPopup
{
    /// <summary>
    /// The place in this array decides which slot a widget shows: the first gets the lowest slot
    /// index of the sphere.
    /// </summary>
    public UI_AwakenSoulAmplifySlot[] m_SoulAmplifySlot = [];
    public Label m_TotalGrowValueText;
    public Label m_AmplifyValueText;

    protected void ShowSphere(CharacterObjectData character, Sphere sphere, bool isOtherUser)
    {
        var (rows, levels) = (SoulSphereSlotDataTable.instance.GetSoulSphereSlotDataList(sphere), character.SoulSphereAmplifyInfo);
        foreach (var (position, widget) in m_SoulAmplifySlot.Index())
        {
            // With more widgets than rows, the spare ones get null and hide themselves.
            var row = rows.ElementAtOrDefault(position);
            // A missing row counts as locked, and its level is asked for under slot index 0; the
            // widget returns before it uses either.
            widget.UpdateView(row, levels.GetSoulSphereEnchantSlotLevel(row?.SlotIndex ?? 0), isOtherUser, islock: row is null || !character.HasOpened(row));
        }
        // Summed over the table's slots and not over the widgets, so a slot without a widget still
        // counts.
        m_TotalGrowValueText.Text = TextEnum.AWAKEN_SOUL_ITEM_MSG_51.Text(levels.GetSoulSphereEnchantTotalLevel(sphere));
        m_AmplifyValueText.Text = TextEnum.AWAKEN_SOUL_ITEM_MSG_50.Text(levels.GetSoulSphereEnchantTotalRatio(sphere));
    }
}

/// <summary>A sphere of another character.</summary>
public sealed class UI_AwakenSoulAmplifyInfo_Popup : UI_SoulSphereScreen
{
    public Label m_AmplifyText;
    public Image[] m_SoulAmplifyIconIamge = [];

    public void UpdateViewSoulShpereInfo(CharacterObjectData? charData, int slotType)
    {
        // Without a character the popup keeps what it showed before.
        if (charData is null)
            return;

        m_AmplifyText.Text = ((Sphere)slotType == Sphere.WEAPON ? TextEnum.AWAKEN_SOUL_ITEM_MSG_36 : TextEnum.AWAKEN_SOUL_ITEM_MSG_37).Text();
        // An icon's position is compared with the number of the sphere type, so the array must
        // follow the values of that enum.
        foreach (var (type, icon) in m_SoulAmplifyIconIamge.Index())
            icon.Owner.Active = type == slotType;
        ShowSphere(charData, (Sphere)slotType, isOtherUser: true);
    }
}

/// <summary>A slot of a sphere. Without a row it is hidden.</summary>
public sealed class UI_AwakenSoulAmplifySlot : BComponent
{
    private static readonly Color IdleColor = Extension.FromBytes(0x7D, 0x7D, 0x7D, 255), RaisedColor = Extension.FromBytes(0x78, 0x9A, 0xFF, 255);

    public SceneObject m_Selected;
    public SceneObject m_Disable;
    public SceneObject m_Lock;
    public Label m_LevelText;
    public Image m_AttentionTagImage;
    public UIEffectLoader m_WeaponActivatedEffect, m_ArmorActivatedEffect;
    public UIEffectLoader m_EnchantEffect, m_EnchantCompleteEffect, m_IntroEffect;

    /// <summary>
    /// Null until UpdateView has brought a row, and again after it has brought none.
    /// </summary>
    public SoulSphereSlotData? SoulSphereSlotData { get; private set; }

    /// <summary>Tells the index of its slot when it is clicked.</summary>
    public XAction<int> OnSoulSphereSlot { get; } = new();

    public void UpdateView(SoulSphereSlotData? slotData, int slotLevel, bool isOtherUser, bool islock)
    {
        // Each update drops the selection, so a screen that wants to keep it must call SetSelect
        // afterwards.
        SetSelect(false);
        (SoulSphereSlotData, Owner.Active) = (slotData, slotData is not null);
        if (slotData is null)
            return;

        SetLevelText(slotLevel);
        // Picks its glow from SoulSphereSlotData, so the row has to be assigned before this call.
        SetActivate(slotLevel != 0);
        m_Lock.Active = islock;
        // CanGrowNextLevel looks at the player's own gold and materials, which say nothing about
        // another user's slot. A locked slot is left out too, even if its next level could be
        // paid.
        SetAttention(!isOtherUser && !islock && UserDataStorage.SoulSphereAmplifyInfo.Value.CanGrowNextLevel(slotData.SlotIndex, slotLevel));
    }

    public void SetSelect(bool isSelected) => m_Selected.Active = isSelected;

    public void SetAttention(bool show) => m_AttentionTagImage.Owner.Active = show;

    /// <summary>
    /// Level 0 is written out like any other but stays in the idle colour.
    /// </summary>
    public void SetLevelText(int level) => (m_LevelText.Text, m_LevelText.Color) = (TextEnum.AWAKEN_SOUL_ITEM_MSG_26.Text(level), level < 1 ? IdleColor : RaisedColor);

    /// <summary>The two glows play by themselves while they are shown.</summary>
    public void SetActivate(bool activate)
    {
        // At most one of the two glows is on, by the type of the sphere. Without activation both
        // are off and m_Disable shows instead.
        m_WeaponActivatedEffect.Owner.Active = activate && SoulSphereSlotData?.SphereType == Sphere.WEAPON;
        m_ArmorActivatedEffect.Owner.Active = activate && SoulSphereSlotData?.SphereType == Sphere.TOP;
        m_Disable.Active = !activate;
    }

    public void PlayIntroEffect(bool show)
    {
        // False does not stop an effect that is already playing.
        if (show)
            m_IntroEffect.ForcePlay();
    }

    public void PlayEnchantEffect(int slotIndex, out float durationTime) => durationTime = Play(m_EnchantEffect, slotIndex);

    public void PlayEnchantCompleteffect(int slotIndex, out float durationTime) => durationTime = Play(m_EnchantCompleteEffect, slotIndex);

    /// <summary>
    /// Needs a row. A widget without one is hidden by UpdateView, so it is not there to be clicked.
    /// </summary>
    public void OnClickSlot() => OnSoulSphereSlot.DoEach(SoulSphereSlotData!.SlotIndex);

    /// <summary>
    /// Plays only if the slot is this widget's own, so a caller can pass one slot index to a whole
    /// row of widgets. With slots 3, 7 and 12 and the index 7, the second plays and gives its
    /// duration, while the others give 0.
    /// </summary>
    private float Play(UIEffectLoader effect, int slotIndex)
    {
        if (slotIndex != SoulSphereSlotData?.SlotIndex)
            return 0;

        effect.ForcePlay();
        return effect.m_duration;
    }
}

/// <summary>A material of a slot's next level: how many there are, and how many it takes.</summary>
public sealed class UI_SoulAmplifyDetailInfoMaterialItem : ScrollViewSlot
{
    public UI_ItemSlotHolder m_MaterialItemSlot;
    public Label m_MaterialItemAmountText;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Other data, or a reward without an item, leaves the slot as it was. The item's index is
        // taken out in the same step.
        if (data is not RewardItem { invenItemClient.itemData.Index: var index } material)
            return;

        // Counts the plain stack only; the text is made by the sealed item information, which gets
        // this count along with the amount needed.
        var held = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItemCount(index);
        m_MaterialItemSlot.UpdateView(InvenItemClient.Create(material.invenItemClient.itemData));
        m_MaterialItemSlot.SetOnClick(_ => UI_RewardPopup.Show(material, enableLinkToContents: true, null));
        m_MaterialItemAmountText.Text = UserDataStorage.ExchangeSealItemInfo.Value.CountText(held, (int)material.info.Amount, (uint)index, needShowOnly: false);
    }
}

/// <summary>A value, and while there is a next level what it will be.</summary>
public sealed class UI_SoulAmplifyChange : BComponent
{
    public Label m_Name, m_Current, m_Next;
    public SceneObject m_Arrow;

    /// <summary>
    /// Null means that there is no next level, which empties the second text and hides the arrow.
    /// An empty string is not null and would keep the arrow.
    /// </summary>
    public void Show(string current, string? next)
    {
        (m_Current.Text, m_Next.Text) = (current, next ?? "");
        m_Arrow.Active = next is not null;
    }
}
