/*
 * Hands out the rewards that a tutorial run holds from the server's response, and shows them to
 * the player afterwards. AddItem goes through one reward package for the selected character, takes
 * currencies from the run's balances and passes items to HandOut, which moves them from the run's
 * temporary list into the bag. ShowReward builds its list from the response itself, whatever the
 * script has handed out by then.
 */
using Engine;

// The script hands out what the server has given, and the rest is shown at the end.
public sealed partial class TutorialManager
{
    /// <summary>False when the package holds more than the server gave. Who begins again has it already.</summary>
    private bool AddItem(TutorialEventData eventData, TutorialEventArgs arg)
    {
        if (arg.Response is null)
            return true;
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return false;

        // The first value of the event is the package number. Both the package rows and a
        // character item depend on the selected character's table index.
        foreach (var entry in RewardDataTable.instance.GetRewardPackageDatas(eventData[0].ToInt32(), character.CharacterTableIndex))
        {
            CurrencyType? currency = entry.RewardType switch
            {
                E_REWARD_TYPE.COIN => CurrencyType.Gold,
                E_REWARD_TYPE.CHAR_CASH => CurrencyType.CharacterCash,
                E_REWARD_TYPE.OPAL => CurrencyType.Opal,
                E_REWARD_TYPE.HONOR => CurrencyType.HonorPoint,
                E_REWARD_TYPE.EMERALD => CurrencyType.Emerald,
                _ => null,
            };
            // A row that is no currency leaves this null and skips the check. Rows before a
            // shortfall stay handed out, since nothing is rolled back here.
            if (currency is { } type && !arg.TryHandOut(type, entry.RewardAmount))
            {
                Debug.LogError($"reward 모자람, {NameOf(type)} ({eventData.Index})");
                return false;
            }

            var item = entry.RewardType switch
            {
                E_REWARD_TYPE.ITEM => entry.RewardRefIndex,
                E_REWARD_TYPE.REWARD_CHARACTER_ITEM when RewardDataTable.instance.GetRewardCharacterItemData(entry.RewardRefIndex) is { IsNotNull: true } row =>
                    row.GetItemIndex(character.CharacterTableIndex),
                _ => 0,
            };
            // 0 stands for a row without an item. An item that is not in the temporary list is
            // passed over without an error, so only currencies can run short.
            if (item != 0 && arg.GetTempItemIndex(item) is >= 0 and var position)
                HandOut(arg, position);
        }
        return true;
    }

    /// <summary>The item comes first in the bag until the tutorial ends, so that the next event can point at it.</summary>
    private void HandOut(TutorialEventArgs arg, int position)
    {
        var item = arg.GetTempItem(position);
        // The item is fetched first because its position means nothing after the removal.
        arg.RemoveTempItem(position);
        TutorialEventArgs.GiveItem(item);

        var store = UserDataStorage.ItemInventoryInfo.Value;
        var comparer = store.SortingFilter.Comparer as ItemComparerBase ?? new ItemComparer_SortByGrade();
        comparer.FirstItemSerial = item.itemSerial;
        // The comparer outlives this run, so the step that takes the item from first place again
        // is kept for later.
        m_restores.Keep(nameof(HandOut), () => comparer.FirstItemSerial = InvenItemClient.Invalid_Serial);
        store.SortForced = true;
        // Setting the comparer does not sort yet; the forced sort below does so once and keeps
        // this comparer.
        store.SetFilterComparer(comparer, doSort: false);
        store.SortForce(initComparer: false);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }

    private static void ShowReward(TutorialData tutorial, TutorialEventArgs run)
    {
        if (!tutorial.ShowReward || run.Given is not { } response)
            return;

        var character = CharacterManager.instance.GetSelectedCharacterObjectData()?.CharacterTableIndex ?? 0;
        var mailed = response.resultBackground.rewardToMailArr ?? [];
        List<RewardItem> rewards =
        [
            .. (response.resultReward.rewardInvenItemArr ?? []).Select(Given).OfType<RewardItem>(),
            .. mailed.Select(reward => RewardItem.CreateRewardItem(reward, character)).OfType<RewardItem>(),
        ];
        // With two items for the bag and one by mail, the window lists three and is told that some
        // were mailed.
        if (rewards.Count > 0)
            GameApp.instance.OpeningQueue.AddWindow(() => UI_Tutorial_Reward.Show(rewards, mailed.Length > 0), belongsHere: true);
    }

    /// <summary>As many as were given, not as many as the player has now.</summary>
    private static RewardItem? Given(RewardInvenItem reward)
    {
        var item = RewardItem.CreateRewardItem(InvenItemClient.Create(reward.invenItem));
        // If the player had 10 and was given 3, this shows 3.
        item?.stack_count = reward.addStackCount;
        return item;
    }

    private static string NameOf(CurrencyType type) => type switch
    {
        CurrencyType.Gold => "coin",
        CurrencyType.CharacterCash => "Cash",
        CurrencyType.HonorPoint => "Honor",
        _ => $"{type}",
    };
}
