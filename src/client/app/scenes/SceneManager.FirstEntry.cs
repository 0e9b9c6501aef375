/*
 * Shows one expiry message per bag, for the equipped item in it that runs out first. OnFirstEntry
 * is added to the host-loading answers by OnLevelFinished and works while m_firstLoading is true.
 * FirstToExpire picks the item of a bag, and ShowExpiry turns its remaining time into a queued
 * message.
 */
using System.Globalization;

// The first time that the player enters a map, he hears which of his equipment is about to expire.
public sealed partial class SceneManager
{
    private const float ExpiryMessageSeconds = 5;

    private bool m_firstLoading = true;

    private void OnFirstEntry(E_RESULT result)
    {
        if (result != E_RESULT.SUCCESSED || !m_firstLoading || IsLobbyScene())
            return;
        if (UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory() is not { } inventory ||
            CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
        {
            return;
        }

        var now = NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);
        foreach (var bag in Enum.GetValues<InventoryOfCharacter.Bag>())
        {
            if (bag != InventoryOfCharacter.Bag.length && FirstToExpire(inventory[bag].Items, character) is { } item)
                ShowExpiry(item, UtilCode.EpochToDateTime(item.nEpochTimeExpire) - now);
        }
        ConflictManager.instance.UpdateHolyWarInfo();
        // Set last, so that a failed result, the lobby, or missing inventory or character data
        // leaves the work to a later entry.
        m_firstLoading = false;
    }

    private static InvenItemClient? FirstToExpire(IEnumerable<InvenItemClient> items, CharacterObjectData character)
    {
        InvenItemClient? first = null;
        foreach (var item in items)
        {
            // An expiry below 1 counts as no expiry. While first is null the comparison is false,
            // so its negation lets the first match in; on a tie the earlier item stays. Expiries
            // 300, 200, 200 give the second item.
            if (item.nEpochTimeExpire >= 1 && character.Equipments.IsEquipped(item) && !(item.nEpochTimeExpire >= first?.nEpochTimeExpire))
                first = item;
        }
        return first;
    }

    private static void ShowExpiry(InvenItemClient item, TimeSpan left)
    {
        const TextEnum Notice = TextEnum.ZoneManager_12000139;
        var text = TextDataTable.instance.GetTextFormat(Notice, item.Name, RemainingTime(left));
        UI_SystemMessage.Show(new MessageAndSound(text, TextDataTable.instance.GetSoundKey(Notice)), useQueue: true, ExpiryMessageSeconds);
    }

    /// <summary>"2d 5h", or the seconds of the last minute; empty when the time is over.</summary>
    private static string RemainingTime(TimeSpan left)
    {
        // 45 seconds left gives 45 with its unit. 90 seconds gives 1 minute, as seconds are
        // dropped above a minute.
        if (left.TotalSeconds <= 60)
            return Part(left.Seconds, TextEnum.UI_ITEM_EXPIRE_SEC);
        return Part(left.Days, TextEnum.UI_ITEM_EXPIRE_DAY)
            + Part(left.Hours, TextEnum.UI_ITEM_EXPIRE_HOUR)
            + Part(left.Minutes, TextEnum.UI_ITEM_EXPIRE_MIN);
    }

    private static string Part(int count, TextEnum unit) =>
        count > 0 ? string.Create(CultureInfo.InvariantCulture, $" {count}{TextDataTable.instance.GetText(unit)}") : "";
}
