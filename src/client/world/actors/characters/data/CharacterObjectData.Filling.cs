// Filling the record from the server's messages and from the tables.
public partial class CharacterObjectData
{
    /// <summary>One of the account's own characters in the form in which others are described.</summary>
    public static FieldCharacter ConvertInvenCharacterToFieldCharacter(InvenCharacter invenCharacter)
    {
        // The items come from the account's inventory and not from invenCharacter, which serves
        // only as the key for finding its worn pieces.
        var (items, preset) = (UserDataStorage.ItemInventoryInfo.Value, invenCharacter.characterPreset);
        return new()
        {
            charNo = invenCharacter.charNo,
            dwCharacterIndex = invenCharacter.charIndex,
            pForm = invenCharacter.pForm,
            nLv = invenCharacter.lv,
            i64Exp = invenCharacter.exp,
            equipItems = items.GetEquipInvenItemArray(invenCharacter),
            costumeItems = items.GetCostumeInvenItemArray(invenCharacter),
            petItems = items.GetPetInvenItemArray(invenCharacter),
            soulItems = items.GetSoulInvenItemArray(invenCharacter),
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
        // Sizes costumeItems, snArr and visible alike, so that one slot number fits all three.
        // SetFieldCharacterInfo later hands visible to the costumes.
        const int Costumes = (int)E_CHARACTER_COSTUME_SLOT.MAX;
        // Number, class index and skill preset keep their defaults here. With a charNo of 0 the
        // model cannot count as the selected character, so the sources reserved for that one stay
        // out of its stats.
        return new()
        {
            pForm = [.. equipInfo.m_form],
            equipItems = System.Array.ConvertAll(equipInfo.m_previewItemInfo, item => new InvenItem { dwItemIndex = item.IsNull ? 0 : (uint)item.Index }),
            costumeItems = new InvenItem[Costumes],
            soulItems = new InvenItem[(int)E_CHARACTER_SOUL_ITEM_SLOT.MAX],
            costumePreset = new() { snArr = new int[Costumes], visible = [.. Enumerable.Repeat(true, Costumes)] },
            equipPreset = new() { isVisibleHead = true, isVisibleWing = true },
        };
    }

    /// <summary>
    /// Replaces the whole record, so it belongs before SetTableData and the setters that write into
    /// the record, whose values would otherwise be lost. It sets neither Level nor any stat: those
    /// follow from SetTableData, SetCharacterStatusData and a CalcStatus call.
    /// </summary>
    public void SetFieldCharacterInfo(FieldCharacter characterInfo)
    {
        // Without forms from the sender the record gets one zero for each form slot, and GetForms
        // returns an array afterwards instead of null.
        characterInfo.pForm ??= new ushort[(int)E_CHARACTER_FORM.MAX];
        m_fieldCharInfo = characterInfo;
        Preset.SkillPreset = characterInfo.skillPreset;

        Equipments.Items.Equip(characterInfo.equipItems);
        Equipments.Costumes.Equip(characterInfo.costumeItems);
        Equipments.Pets.Equip(characterInfo.petItems);
        Equipments.SoulItem.Equip(characterInfo.soulItems);
        // For an avatar the costume preset is not read and the costumes keep their visibility; the
        // head and wing flags below apply to it all the same.
        if (!characterInfo.isAvatarCharacter)
            Equipments.Costumes.SetVisibles(characterInfo.costumePreset.visible);

        CharacterNumber = characterInfo.charNo;
        Exp.Value = characterInfo.i64Exp;
        Equipments.Items.IsHeadVisible = characterInfo.equipPreset.isVisibleHead;
        Equipments.Items.IsWingVisible = characterInfo.equipPreset.isVisibleWing;
        ArenaColosseumLeague = characterInfo.arenaColosseumLeagueIndex;
        ArenaPvpLeague = characterInfo.arenaPvpLeagueIndex;
        TierIconShowType = characterInfo.tierIconShowType;
        // The guild name arrived inside the record and bypassed the GuildName setter, so the
        // display name has to be rebuilt here.
        RefreshGuildName();
    }

    /// <summary>
    /// Assigning TitleIndex also looks up the title's row, whose stats count from the next
    /// CalcStatus on.
    /// </summary>
    public void SetPlayerServerInfo(PlayerActorInfo playerActorInfo) =>
        (UserNumber, CharacterNick, TitleIndex) = (playerActorInfo.userNo, playerActorInfo.userNick, playerActorInfo.currTitleIdx);

    /// <summary>Sets the class, and every stat back to its default.</summary>
    public void SetTableData(CharacterDataRecord? record)
    {
        // Without a record the former class and its stats stay untouched.
        if (record is null)
            return;

        Record = record;
        // The index is kept twice: CharacterTableIndex reads it from the record, while the class
        // passives are looked up by ID.
        m_fieldCharInfo.dwCharacterIndex = (uint)record.Index;
        ID = record.Index;
        Name = record.Name;
        PrefabFileName = record.PrefabFileName;
        IconClassEmblem = record.IconClassEmblem;
        ArmorType = record.ArmorType;

        // The defaults go into StatusBase first, because the other collections are copied from it.
        // Gear and passives are missing from all of them until the next calculation.
        StatusBase.Clear();
        StatusBase.AddItemRange(StatusDataTable.instance.GetItemsFromPool());
        // StatusOrig is copied here and not in ResetStatusToBase, so a mere change of level leaves
        // it alone until CalcStatusOriginal.
        StatusOrig.CloneFrom(StatusBase);
        ResetStatusToBase();
    }

    /// <summary>Sets the level and its base stats. <see cref="LivingObjectData.LevelUp"/> announces real changes only.</summary>
    public void SetCharacterStatusData(CharacterStatusDataBlock.Handle characterStatusData, bool showLevelupNow, int? overrideStatusHP = null)
    {
        if (characterStatusData.IsNull)
            return;

        Level = characterStatusData.Level;
        // The comparison must come before LevelChanged is overwritten. With LevelChanged at 10 and
        // a row of level 11, LevelUp becomes 11 and then LevelChanged does; a second call with
        // level 11 skips LevelUp.
        if (LevelChanged.Value != Level)
            LevelUp.Value = Level;
        LevelChanged.Value = Level;

        StatusBase.SetBaseStatus(characterStatusData, overrideStatusHP);
        ResetStatusToBase();
    }

    /// <summary>
    /// Copies the base over the four derived collections and then lets UpdateStatusCurrent add
    /// StatusModify again, so active modifiers survive the reset.
    /// </summary>
    private void ResetStatusToBase()
    {
        foreach (var status in (ReadOnlySpan<StatusCollection>)[StatusWithBuff, StatusActorBuff, StatusCurrent, StatusActorCurrent])
            status.CloneFrom(StatusBase);
        UpdateStatusCurrent();
    }
}
