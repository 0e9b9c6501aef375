/*
 * Builds the figure and keeps its clothing in step with the outfit being tried on. Create makes it
 * with the gear, and ChangeEquip and ChangeCostume later compare an outfit with what is worn, slot
 * by slot. Both write differences into the character's equipment data first and rebuild the
 * visible parts once at the end, and only if something changed. The IsEquiped methods read that
 * same data, so they answer for this figure and not for the player's own gear.
 */
using Engine;

/// <summary>The figure of the collection book, which wears whatever the player tries on.</summary>
public sealed class WikiModelCharacter : WikiModel
{
    private readonly CharacterObject m_character;

    private WikiModelCharacter(CharacterObject character) : base(character) => m_character = character;

    public CharacterObjectData Data => m_character.CharacterData;

    /// <summary>It wears the outfit's gear; <see cref="ChangeCostume"/> puts on the costumes.</summary>
    public static WikiModelCharacter? Create(CharacterDataRecord record, WikiModelEquipInfo equipInfo, bool isSkillPreview)
    {
        // The data must be complete before CreateCharacter, which receives it to make the figure.
        var data = new CharacterObjectData();
        data.SetTableData(record);
        data.SetCharacterStatusData(CharacterStatusDataTable.instance.GetItem(record.Index, 1), showLevelupNow: false);
        data.StatusBase.AddItemRange(StatusDataTable.instance.GetStatus_Fixed(equipInfo.m_previewItemInfo));
        data.SetFieldCharacterInfo(CharacterObjectData.ConvertWikiModelEquipInfoToFieldCharacter(equipInfo));
        var character = CharacterManager.instance.CreateCharacter(
            data, isSkillPreview ? CharacterTypes.SkillPreview : CharacterTypes.Preview, highQualityModel: !isSkillPreview, loadPartyObj: false);
        // No figure was made, so callers must be ready for null.
        if (!character.Exists())
            return null;

        character.Controllers.PassiveSkillController?.Skills.Add(new PassiveSkillComponentAttackReduce(character, float.MaxValue, 0));
        character.Controllers.AnimationController.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.StandIdleTrigger);
        return new(character);
    }

    public override void DestroyModel()
    {
        if (m_character.Exists() && CharacterManager.instance.Exists())
            CharacterManager.instance.DestroyCharacter(m_character.Owner, destroyParts: true);
    }

    /// <summary>Puts on the outfit's gear. Where it has none, the figure keeps what it wears.</summary>
    public void ChangeEquip(WikiModelEquipInfo outfit)
    {
        var items = Data.Equipments.Items;
        var (changed, changedWeapon) = (false, false);
        for (var slot = 0; slot < outfit.m_previewItemInfo.Length; slot++)
        {
            var item = outfit.m_previewItemInfo[slot];
            // An empty slot of the outfit is passed over here, unlike in ChangeCostume, where it
            // undresses the slot.
            if (item.IsNull || item.Type != E_ITEM_TYPE.EQUIP || items[slot]?.itemData.Index == item.Index)
                continue;

            items.Equip(slot, InvenItemClient.Create(item));
            changed = true;
            changedWeapon |= slot == (int)E_CHARACTER_EQUIP_SLOT.WEAPON;
        }
        if (changed)
            CharacterManager.instance.UpdateCharacterParts(m_character, isPreview: true);
        // Comes after the parts are rebuilt, and only for another weapon; other gear leaves the
        // animation running.
        if (changedWeapon)
            m_character.Controllers.AnimationController.InitAnimation(allowLobbyAnimation: true);
    }

    /// <summary>Puts on the outfit's costumes, and takes off all others.</summary>
    public void ChangeCostume(WikiModelEquipInfo outfit)
    {
        var (costumes, changed) = (Data.Equipments.Costumes, false);
        for (var slot = 0; slot < outfit.m_previewCostumeInfo.Length; slot++)
        {
            var item = outfit.m_previewCostumeInfo[slot];
            // Empty counts as 0 on both sides. Nothing worn and nothing wanted is 0 against 0 and
            // is skipped; 500 worn and nothing wanted differs, so the empty item is put in the
            // slot and takes the costume off.
            if ((costumes[slot]?.itemData.Index ?? 0) == (item.IsNull ? 0 : item.Index) || item.IsNotNull && item.Type != E_ITEM_TYPE.COSTUME)
                continue;

            costumes.Equip(slot, InvenItemClient.Create(item));
            changed = true;
        }
        if (changed)
            CharacterManager.instance.UpdateCharacterParts(m_character, isPreview: true);
    }

    public bool IsEquipedItem(int itemIndex) => Wears(Data.Equipments.Items, itemIndex);

    public bool IsEquipedCostume(int itemIndex) => Wears(Data.Equipments.Costumes, itemIndex);

    /// <summary>The first piece of a set stands for all.</summary>
    public bool IsEquipedItemSet(int setIndex) => ItemSetDataTable.instance.GetSetItems(setIndex) is [var first, ..] && IsEquipedItem(first.Index);

    private static bool Wears(Equipment_Base worn, int itemIndex)
    {
        for (var slot = 0; slot < worn.equiped_serials.Length; slot++)
        {
            // An empty slot gives null, which equals no number, so asking for index 0 does not
            // match it.
            if (worn[slot]?.itemData.Index == itemIndex)
                return true;
        }
        return false;
    }
}
