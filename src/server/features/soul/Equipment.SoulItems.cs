namespace Server;

// What strengthening does to the soul items that are worn.
internal sealed partial class Equipment
{
    /// <summary>Sends the new stats of each preset that holds such an item, and shows the items to the others.</summary>
    public void SoulItemsChanged(Player player, Predicate<int> hasChanged)
    {
        foreach (var (index, preset) in player.Character.State<Outfit>().All().Index())
        {
            if (System.Array.Exists(preset.SoulItems.snArr, hasChanged))
                Announce(player, (byte)index, ShowSoulItems);
        }
    }

    /// <summary>Takes it out of every preset.</summary>
    public void SoulItemDestroyed(Player player, int serial)
    {
        var (character, outfit) = (player.Character, player.Character.State<Outfit>());
        if (!outfit.Holds(serial))
            return;

        foreach (var (index, preset) in outfit.All().Index().Where(preset => preset.Item.SoulItems.snArr.Contains(serial)))
        {
            preset.SoulItems.snArr.AsSpan().Replace(serial, 0);
            Announce(player, (byte)index, ShowSoulItems);
        }
        player.Send(new SC_CharacterSoulItemUnequipAllSet
        {
            result = E_RESULT.SUCCESSED,
            charNo = character.Number,
            currentPresetIdx = (byte)outfit.Active,
            currentPresetStatusData = StatsIn(character, outfit.Active),
            soulItemPresetArr = [.. outfit.All().Select(preset => preset.SoulItems)],
        });
    }

    private static void ShowSoulItems(Player player, byte index, Preset preset, StatusList status) => TellOthers(player, index, new SC_CharacterSoulItemEquipSetHost
    {
        charNo = player.Character.Number,
        equipSetIdx = index,
        invenItemArr = Items(player.Character, preset.SoulItems.snArr),
    });
}
