namespace Server;

// The pet that walks with a preset.
internal sealed partial class Equipment
{
    private void ChangePets(Player player, CS_CharacterPetWalkIngSet request)
    {
        if (Accept<SC_CharacterPetWalkIngSet>(player, request.charNo, request.petSetIdx, request.petPreset.snArr,
            row => [(int)ItemDataTable.SubTypeToPetSlotIndex(row.SubType)]) is not { } preset)
            return;
        preset.Pets = request.petPreset;
        Announce(player, request.petSetIdx, TellPets);
    }

    private static void TellPets(Player player, byte index, Preset preset, StatusList status)
    {
        var (character, pets) = (player.Character, preset.Pets);
        player.Send(new SC_CharacterPetWalkIngSet { eResult = E_RESULT.SUCCESSED, charNo = character.Number, petSetIdx = index, petPreset = pets, statusData = status });
        TellOthers(player, index, new SC_CharacterPetWalkIngSetHost { charNo = character.Number, petSetIdx = index, visible = pets.visible, invenItemArr = SeenPets(character, pets) });
    }

    /// <summary>The others show every pet that they know of, so a hidden one is kept from them.</summary>
    private static InvenItem[] SeenPets(Character character, PetPreset pets) => Items(character, [.. pets.snArr.Zip(pets.visible, (serial, visible) => visible == 0 ? 0 : serial)]);
}
