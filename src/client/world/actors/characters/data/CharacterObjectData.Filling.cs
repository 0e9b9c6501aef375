// Filling the record from the server's messages and from the tables.
public partial class CharacterObjectData
{
    /// <summary>One of the account's own characters in the form in which others are described.</summary>
    public static FieldCharacter ConvertInvenCharacterToFieldCharacter(InvenCharacter invenCharacter)
    {
        var (items, preset) = (UserDataStorage.InvenItemInfo.Value, invenCharacter.characterPreset);
        return new()
        {
            charNo = invenCharacter.charNo,
            dwCharacterIndex = invenCharacter.charIndex,
            pForm = invenCharacter.pForm,
            nLv = invenCharacter.lv,
            i64Exp = invenCharacter.exp,
            pInvenItem = items.GetEquipInvenItemArray(invenCharacter),
            pCostumeInven = items.GetCostumeInvenItemArray(invenCharacter),
            pPetInven = items.GetPetInvenItemArray(invenCharacter),
            pSoulItemInven = items.GetSoulInvenItemArray(invenCharacter),
            equipPreset = preset.equipPreset,
            costumePreset = preset.costumePreset,
            petPreset = preset.petPreset,
            soulItemPreset = preset.soulItemPreset,
            skillPreset = preset.skillPreset,
        };
    }

    /// <summary>A model of the encyclopedia, with everything switched visible. Its costumes are put on afterwards.</summary>
    public static FieldCharacter ConvertWikiModelEquipInfoToFieldCharacter(WikiModelEquipInfo equipInfo)
    {
        const int Costumes = (int)E_CHARACTER_COSTUME_SLOT.MAX;
        return new()
        {
            pForm = [.. equipInfo.Form],
            pInvenItem = System.Array.ConvertAll(equipInfo.EquipItems, item => new InvenItem { dwItemIndex = item?.index ?? 0 }),
            pCostumeInven = new InvenItem[Costumes],
            pSoulItemInven = new InvenItem[(int)E_CHARACTER_SOUL_ITEM_SLOT.MAX],
            costumePreset = new() { snArr = new int[Costumes], visible = [.. Enumerable.Repeat(true, Costumes)] },
            equipPreset = new() { isVisibleHead = true, isVisibleWing = true },
        };
    }

    public void SetFieldCharacterInfo(FieldCharacter characterInfo)
    {
        characterInfo.pForm ??= new ushort[(int)E_CHARACTER_FORM.MAX];
        m_fieldCharInfo = characterInfo;
        Preset.SkillPreset = characterInfo.skillPreset;

        Equipments.Items.Equip(characterInfo.pInvenItem);
        Equipments.Costumes.Equip(characterInfo.pCostumeInven);
        Equipments.Pets.Equip(characterInfo.pPetInven);
        Equipments.SoulItem.Equip(characterInfo.pSoulItemInven);
        if (!characterInfo.isAvatarCharacter)
            Equipments.Costumes.SetVisibles(characterInfo.costumePreset.visible);

        CharacterNumber = characterInfo.charNo;
        Exp.Value = characterInfo.i64Exp;
        Equipments.Items.IsHeadVisible = characterInfo.equipPreset.isVisibleHead;
        Equipments.Items.IsWingVisible = characterInfo.equipPreset.isVisibleWing;
        ArenaColosseumLeague = characterInfo.arenaColosseumLeagueIndex;
        ArenaPvpLeague = characterInfo.arenaPvpLeagueIndex;
        TierIconShowType = characterInfo.tierIconShowType;
        RefreshGuildName();
    }

    public void SetPlayerServerInfo(PlayerActorInfo playerActorInfo) =>
        (UserNumber, CharacterNick, TitleIndex) = (playerActorInfo.userNo, playerActorInfo.userNick, playerActorInfo.currTitleIdx);

    /// <summary>Sets the class, and every stat back to its default.</summary>
    public void SetTableData(CharacterDataRecord? record)
    {
        if (record is null)
            return;

        Record = record;
        m_fieldCharInfo.dwCharacterIndex = (uint)record.Index;
        ID = record.Index;
        Name = record.Name;
        PrefabFileName = record.PrefabFileName;
        IconClassEmblem = record.IconClassEmblem;
        ArmorType = record.ArmorType;

        StatusBase.Clear();
        StatusBase.AddItemRange(StatusDataTable.instance.GetItemsFromPool());
        StatusOrig.CloneFrom(StatusBase);
        ResetStatusToBase();
    }

    /// <summary>Sets the level and its base stats. <see cref="LivingObjectData.LevelUp"/> announces real changes only.</summary>
    public void SetCharacterStatusData(CharacterStatusDataBlock.Handle characterStatusData, bool showLevelupNow, int? overrideStatusHP = null)
    {
        if (characterStatusData.IsNull)
            return;

        Level = characterStatusData.Level;
        if (LevelChanged.Value != Level)
            LevelUp.Value = Level;
        LevelChanged.Value = Level;

        StatusBase.SetBaseStatus(characterStatusData, overrideStatusHP);
        ResetStatusToBase();
    }

    private void ResetStatusToBase()
    {
        foreach (var status in (ReadOnlySpan<StatusCollection>)[StatusWithBuff, StatusActorBuff, StatusCurrent, StatusActorCurrent])
            status.CloneFrom(StatusBase);
        UpdateStatusCurrent();
    }
}
