/*
 * Turns the character records that the server sends into CharacterObjectData, the form that the
 * rest of the client works with. There is one way in for each source: the account's own
 * characters, players met in the field, requested profiles and arena opponents, the last of which
 * builds on the profile conversion. Class and level always go through SetClassAndLevel, while worn
 * things are found by serial in the lists that come with the record. Bags are not private to the
 * result: they live in UserDataStorage under the character number, and some conversions write to
 * them there.
 */
using Bag = InventoryOfCharacter.Bag;

// From the server's records to a character's data.
public sealed partial class CharacterManager
{
    /// <summary>One of the account's own characters, with its bags.</summary>
    public static CharacterObjectData Create_PlayerCharacterObjectData(long userNo, InvenCharacter character)
    {
        // SizeBags runs first, as the data is constructed on the inventory that it returns.
        var data = new CharacterObjectData(SizeBags(character)) { UserNumber = userNo, CharacterNick = character.charNick };
        SetClassAndLevel(data, character.charIndex, character.lv);
        data.SetFieldCharacterInfo(CharacterObjectData.ConvertInvenCharacterToFieldCharacter(character));
        data.SkillPointInfo = character.charSkill;
        data.Preset.SkillPreset = character.characterPreset.skillPreset;

        // These two calls write to UserDataStorage and not to data, so converting a record has an
        // effect beyond the object that is returned.
        UserDataStorage.SpecializeInfo.Value.SetPresetInfo(character.characterPreset.specializePreset);
        UserDataStorage.SpecializeInfo.Value.ApplyPreset();

        data.ItemSetInfo.SelectedSetIndex = character.characterPreset.usedItemSetIndex;
        // AddRange throws on null, so an array that is missing from the record counts as an empty
        // one.
        data.ItemSetInfo.UsedSetIndices.AddRange(character.charItemSet.itemSetIndexArr ?? []);
        data.ItemSetInfo.UsedItemIndices.AddRange(character.charItemSet.itemIndexArr ?? []);

        data.Equipments.UpdateEquipInfo(character);
        (data.FreeEnchantLevel, data.LastFieldMapIndex) = (character.freeMagicEnchantLv, character.lastFieldMapIndex);
        data.SetServerStatus(character.status);
        return data;
    }

    /// <summary>Another player in the field.</summary>
    public static CharacterObjectData CreateCharacterObjectData(PlayerActorInfo player)
    {
        // No bags are handed over here, unlike for an own character: a field record brings looks
        // and state, but no inventory sizes.
        var data = new CharacterObjectData();
        SetClassAndLevel(data, player.character.dwCharacterIndex, player.character.nLv);
        data.SetPlayerServerInfo(player);
        data.SetFieldCharacterInfo(player.character);
        return data;
    }

    /// <summary>A character whose profile was asked for.</summary>
    public CharacterObjectData CreateCharacterObjectData(PublicCharacter character)
    {
        var data = new CharacterObjectData
        {
            ReputationLevel = character.rptlv,
            GuildName = character.guildName,
            GuildMemberType = (E_GUILD_MEMBER_TYPE)character.guildMemberType,
            ArenaColosseumLeague = character.arenaColosseumLeagueIndex,
            ArenaPvpLeague = character.arenaPvpLeagueIndex,
            TierIconShowType = character.tierIconShowType,
        };
        SetClassAndLevel(data, character.charIndex, character.lv);
        // The enum value is the index into the form array, from FACE up to but not including MAX.
        // The record must therefore hold at least MAX entries, or the indexing throws.
        for (var slot = E_CHARACTER_FORM.FACE; slot < E_CHARACTER_FORM.MAX; slot++)
            data.SetForm(slot, character.form[(int)slot]);
        data.SetServerStatus(character.statusPreset);

        Dress(data.Equipments, character);
        FillEthosSockets(character);
        UserDataStorage.ItemInventoryInfo.Value.GetOrCreateInventory(character.charNo).SetEthosWeaponAttachment(character.ethosAttachment);
        data.SoulSphereAmplifyInfo.SetSoulSphereAmplifyList(character.soulSphereEquip.slotEnchantIndexArr);
        data.SetMoonstoneEquipments(PublicCharacterMoonstoneEquipments.Create(character.charNo, character.moonstoneSlots));
        return data;
    }

    /// <summary>
    /// The profile conversion fills in looks, gear and status. What it leaves out is added here:
    /// skills, numbers, nickname and score.
    /// </summary>
    public CharacterObjectData CreateCharacterObjectData(ArenaCharMatchChar opponent)
    {
        var character = opponent.publicCharacter;
        var data = CreateCharacterObjectData(character);
        data.SkillPointInfo = character.charSkill;
        data.Preset.SkillPreset = character.characterPreset.skillPreset;
        (data.UserNumber, data.CharacterNumber, data.CharacterNick) = (opponent.userNo, character.charNo, character.charNick);
        // The record's score is counted from a configured base. With a base of 1000, a matchScore
        // of 50 is shown as 1050 and one of -20 as 980.
        data.MatchScore = opponent.matchScore + CommonConfigDataTable.instance.FindIntValue("ArenaPvpBaseRankScore", 0);
        return data;
    }

    /// <summary>
    /// Takes the stored inventory of this character, made on first use, and overwrites the sizes of
    /// six of its bags. The items in them are not touched.
    /// </summary>
    private static InventoryOfCharacter SizeBags(InvenCharacter character)
    {
        var bags = UserDataStorage.ItemInventoryInfo.Value.GetOrCreateInventory(character.charNo);
        bags[Bag.item].size = character.invenItemSize;
        bags[Bag.rune].size = character.runeInvenSize;
        bags[Bag.costume].size = character.costumeInvenSize;
        bags[Bag.pet].size = character.petInvenSize;
        bags[Bag.soulitem].size = character.soulItemInvenSize;
        bags[Bag.Moonstone].size = character.moonstoneInvenSize;
        return bags;
    }

    /// <summary>
    /// The class index is the key into both tables, and the level narrows the second: class 3 at
    /// level 20 takes row 3 of the character table and the status row for (3, 20).
    /// </summary>
    private static void SetClassAndLevel(CharacterObjectData data, uint characterClass, int level)
    {
        data.SetTableData(CharacterDataTable.instance.GetItemFromPool((int)characterClass));
        data.SetCharacterStatusData(CharacterStatusDataTable.instance.GetItem((int)characterClass, level), showLevelupNow: true);
    }

    /// <summary>
    /// Each preset lists one serial per slot, and Wear looks these up in the list of the same kind.
    /// Visibility is set from the preset too, apart from the soul items, which have none here.
    /// </summary>
    private static void Dress(Equipments worn, PublicCharacter character)
    {
        var preset = character.characterPreset;
        // OfType drops the nulls that Create may return. The stones must be ready before the
        // items, whose own Create call takes them; costumes, pets and soul items are given an
        // empty list.
        List<InvenItemClient> soulStones = [.. character.soulStones.Select(static stone => InvenItemClient.Create(stone, [])).OfType<InvenItemClient>()];
        Wear(worn.Items, preset.equipPreset.snArr, character.itemList, soulStones);
        (worn.Items.IsHeadVisible, worn.Items.IsWingVisible) = (preset.equipPreset.isVisibleHead, preset.equipPreset.isVisibleWing);
        Wear(worn.Costumes, preset.costumePreset.snArr, character.costumeList, []);
        worn.Costumes.SetVisibles(preset.costumePreset.visible);
        Wear(worn.Pets, preset.petPreset.snArr, character.petList, []);
        worn.Pets.SetVisibles(preset.petPreset.visible);
        Wear(worn.SoulItem, preset.soulItemPreset.snArr, character.soulItemList, []);
    }

    /// <summary>A slot whose serial is not among the items stays empty.</summary>
    private static void Wear(Equipment_Base slots, int[] serials, InvenItem[] items, List<InvenItemClient> soulStones)
    {
        // The position in serials is the slot number. With serials 40 and 52 and a single item of
        // serial 52, slot 0 is passed over and slot 1 gets the item. If two items shared a serial,
        // the first would be taken.
        for (var slot = 0; slot < serials.Length; slot++)
        {
            var serial = serials[slot];
            if (System.Array.FindIndex(items, item => item.itemSerial == serial) is >= 0 and var found)
                slots.Equip(slot, InvenItemClient.Create(items[found], soulStones));
        }
    }

    /// <summary>The sockets are looked up in the character's bag. The bags of the account's own characters are real, and stay.</summary>
    private void FillEthosSockets(PublicCharacter character)
    {
        if (IsCharacteCreated(character.charNo))
            return;

        var bag = UserDataStorage.ItemInventoryInfo.Value.GetOrCreateInventory(character.charNo)[Bag.item];
        // The bag stays in the store between calls, so without clearing it, a second look at the
        // same profile would pile its socket items on top of the first.
        bag.ItemClear();
        foreach (var item in character.ethosSocketItemArr)
            bag.Add(InvenItemClient.Create(item, []));
    }
}
