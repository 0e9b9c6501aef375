/*
 * Draws one entry of the tower list and the reward on it, and holds the small helpers that the
 * list and the panel share. The page calls UpdateView with a number; as rows are reused, that call
 * sets every part anew and keeps nothing but the number. Numbers outside the tower's range stand
 * for the roof and the base, which have no reward, owner or lock. A click goes up to the page,
 * which changes the selection and has the rows drawn again.
 */
using Engine;

/// <summary>A floor in the list, or the tower's roof or base.</summary>
public sealed class UI_EternalSanctumFloor : BComponent
{
    /// <summary>
    /// Chooses the picture of an entry. Table rows give theirs as a number in TowerImage1 that is
    /// cast to this type, so the values must agree with the table.
    /// </summary>
    public enum E_FLOOR_TYPE
    {
        FLOOR_0 = 0,
        FLOOR_1 = 1,
        FLOOR_2 = 2,
        FLOOR_3 = 3,
        FLOOR_TOP = 4,
        FLOOR_BOTTON = 5,
    }

    /// <summary>By attribute.</summary>
    private static readonly Color[] m_AttributeColor = [.. ((string[])["#878787", "#499C35", "#7358FF", "#1751C3", "#BC671A"])
        .Select(static text => Color.TryParse(text, out var color) ? color : Color.White)];

    public Image m_imgFloor;
    public SceneObject m_imgLock;
    public SceneObject m_imgDisable;
    public SceneObject m_imgSelect;
    public Label m_textFloor;
    /// <summary>From <see cref="E_REALM.TARSK"/>.</summary>
    public SceneObject[] m_owner_guild_relams = [];
    public Label m_owner_guild_name;
    /// <summary>
    /// Needs at least three entries, which SetFloorEffect addresses by position.
    /// </summary>
    public SceneObject[] m_FloorEffect = [];
    public Image m_AttributeIcon;
    public EternalSanctumFloorReward m_FloorReward;
    /// <summary>The light of the floor's attribute.</summary>
    public Image m_EffectReward;
    public Image[] m_AttributeColorComponent = [];

    private static EternalSanctumInformation Tower => UserDataStorage.EternalSanctumInfo.Value;

    /// <summary>0 for the base, one above the highest for the roof.</summary>
    public int floor { get; private set; }

    /// <summary>
    /// With 50 floors, 1 to 50 pass, while 0 and 51 are the base and the roof.
    /// </summary>
    private bool IsFloor => floor >= 1 && floor <= Tower.GetMaxFloor();

    public void UpdateView(int floor)
    {
        // Set before all else, because IsFloor reads it here and again in SetFloorDisplay.
        this.floor = floor;
        var (tower, attribute) = (Tower, Tower.SelectedAttributeType);
        var row = IsFloor ? EternalScntumDataHelper.GetFloorData(floor, attribute) : null;
        // Two cases have no row: the roof or base, and a real floor that the table lacks. The
        // latter still gets the plain FLOOR_0 picture, its number and its lock.
        if (row is not null)
            SetFloorDisplay((E_FLOOR_TYPE)row.TowerImage1, row.TowerImage2 != 0, attribute);
        else
            SetFloorDisplay(IsFloor ? E_FLOOR_TYPE.FLOOR_0 : floor == 0 ? E_FLOOR_TYPE.FLOOR_BOTTON : E_FLOOR_TYPE.FLOOR_TOP, isEffect: false, E_ATTRIBUTE_OPTION_TYPE.NONE);
        m_AttributeIcon.Sprite = row is null ? null : EternalScntumDataHelper.GetAttributeIcon(attribute);
        m_AttributeIcon.Owner.Active = m_AttributeIcon.Sprite is not null;
        m_FloorReward.SetData(row, isClearFloor: row is not null && tower.cleared_floor >= floor);
        // The floor now open to challenge is itself unlocked: if that is 12, then 12 is free and
        // 13 is locked.
        SetLock(IsFloor && tower.TopFloor_Challenge() < floor);
        m_imgSelect.Active = IsFloor && floor == tower.selected_floor;
        m_textFloor.Text = IsFloor ? $"{floor}" : "";

        var owner = IsFloor ? tower.GetFloorOwnerInfo(floor) : null;
        // The array begins with TARSK, so a realm's position is its number less one. A floor
        // without an owner is treated as NONE.
        m_owner_guild_relams.ShowOnly((int)(owner?.realm ?? E_REALM.NONE) - 1);
        m_owner_guild_name.Text = owner is { realm: not E_REALM.NONE } ? owner.guild_name : "";
    }

    public void OnClick()
    {
        // Roof and base ignore clicks. A row has to sit below the page in the scene, since the
        // page is looked up there without a null check.
        if (IsFloor)
            Owner.GetAbove<UI_EternalSanctum>()!.OnClick_Floor(this);
    }

    private void SetLock(bool isLock) => (m_imgLock.Active, m_imgDisable.Active) = (isLock, isLock);

    private void SetFloorDisplay(E_FLOOR_TYPE floorType, bool isEffect, E_ATTRIBUTE_OPTION_TYPE attributeType)
    {
        m_imgFloor.Sprite = EternalScntumDataHelper.GetFloorSprite(floorType);
        SetFloorEffect(floorType);
        // The attribute's number is the position in the colour table, so a new attribute needs a
        // colour there too.
        var color = m_AttributeColor[(int)attributeType];
        // The light needs both the table's flag and an attribute, so a floor of the NONE tower
        // stays dark.
        m_EffectReward.Owner.Active = isEffect && attributeType != E_ATTRIBUTE_OPTION_TYPE.NONE;
        m_EffectReward.Color = color;
        foreach (var part in m_AttributeColorComponent)
            (part.Color, part.Owner.Active) = (color, IsFloor);
    }

    private void SetFloorEffect(E_FLOOR_TYPE floorType)
    {
        // The first effect is common to types 1 to 3, and the others add to it: FLOOR_2 shows the
        // first and second, FLOOR_3 the first and third. All other types show none.
        m_FloorEffect[0].Active = floorType is E_FLOOR_TYPE.FLOOR_1 or E_FLOOR_TYPE.FLOOR_2 or E_FLOOR_TYPE.FLOOR_3;
        m_FloorEffect[1].Active = floorType == E_FLOOR_TYPE.FLOOR_2;
        m_FloorEffect[2].Active = floorType == E_FLOOR_TYPE.FLOOR_3;
    }
}

/// <summary>The reward that a floor shows in the list.</summary>
public sealed class EternalSanctumFloorReward : BComponent
{
    public UI_ItemSlotHolder m_RewardSlot;
    public SceneObject m_GetItemMark;

    public void SetData(EternalSanctumRewardData? row, bool isClearFloor)
    {
        // The list uses the row's Display columns, while RewardOf below uses its reward columns,
        // so the two can show different things. The early return also guards the uses of row that
        // follow.
        var hasReward = row is not null && row.DisplayType != E_REWARD_TYPE.NONE;
        Owner.Active = hasReward;
        m_GetItemMark.Active = isClearFloor;
        if (!hasReward)
            return;
        m_RewardSlot.UpdateView(RewardItem.CreateRewardItem(row!.DisplayType, row.DisplayIndex, row.DisplayAmount, TowerLooks.PlayerClass, isUnique: false));
        m_RewardSlot.SetOnClick(TowerLooks.ExplainReward);
    }
}

/// <summary>What the tower's screens show alike.</summary>
internal static class TowerLooks
{
    public static int PlayerClass => CharacterManager.instance.SelectedCharacterIndex.Value;

    /// <summary>
    /// Accepts null, because a click handler may pass on an item of another kind as null.
    /// </summary>
    public static void ExplainReward(ItemClient? item) => UI_RewardPopupUtility.ShowPopup(item, PlayerClass, enableLinkToContents: true, null);

    public static RewardItem? RewardOf(EternalSanctumRewardData? row) =>
        row is null ? null : RewardItem.CreateRewardItem(row.reward_type, row.reward_ref_index, row.reward_amount, PlayerClass, isUnique: false);

    /// <summary>The name of a guild's floor; empty for none.</summary>
    public static string NameOf(E_ATTRIBUTE_OPTION_TYPE tower, int floor) =>
        SceneDataTable.instance.Get(IndunRuleDataTable.instance.GetEternalSanctumData(IndunTypes.EternalSanctum_Guild, (int)tower, floor)?.RefMapIndex ?? 0)?.SceneName ?? "";

    /// <summary>
    /// Every realm but HOLLIN gets the Tarsk emblem, NONE included, so a caller must hide the
    /// picture itself when there is no guild.
    /// </summary>
    public static Sprite? EmblemOf(E_REALM realm) => DungeonLooks.SpriteOf(realm == E_REALM.HOLLIN ? "Emblem_Hollin" : "Emblem_Tarsk");
}
