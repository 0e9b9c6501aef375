public static partial class PacketFlow
{
    /// <summary>Books a grant. Its balances and its experience are totals.</summary>
    public static void UpdateRewardInvenResult(RewardToInvenResult invenResult)
    {
        UserDataStorage.AccountInfo.Value.SetCurrencies(invenResult);
        CharacterManager.instance.GetSelectedCharacterObjectData()?.Exp.Value = invenResult.remainExp;
        UserDataStorage.ItemInventoryInfo.Value.UpdateInvenItem(invenResult.rewardInvenItemArr);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }

    public static void SC_RewardToInvenResult(SC_RewardToInvenResult notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
            return;

        var result = notice.invenResult;
        UpdateRewardInvenResult(result);
        var characterIndex = CharacterManager.instance.GetSelectedCharacterObjectData()?.ID ?? 0;
        var items = new RewardResultData(result, characterIndex, RewardResultData.DisplayCategories.ITEM);
        if (items.RewardToMailMessage is { Length: > 0 } mailed)
            UI_SystemMessage.Show(mailed);
        if (result.rewardInvenItemArrCount < 1)
            return;

        EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Field, result.CreateItems());
        GameApp.instance.UniqueNotificationManager.TryEnqueue(items);
    }
}
