using Engine;

public static partial class PacketFlow
{
    private const double SecondsBetweenKills = 600;

    private static double s_lastTold = double.MinValue;

    /// <summary>Books a grant. Its balances and its experience are totals.</summary>
    /// <param name="isToldByResult">A result screen tells what went to the mail when it is open. Earlier the line would lie on the end of the run.</param>
    public static void UpdateRewardInvenResult(RewardToInvenResult invenResult, bool isToldByResult = false)
    {
        UserDataStorage.AccountInfo.Value.SetCurrencies(invenResult);
        CharacterManager.instance.GetSelectedCharacterObjectData()?.Exp.Value = invenResult.remainExp;
        UserDataStorage.ItemInventoryInfo.Value.UpdateInvenItem(invenResult.rewardInvenItemArr);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        if (invenResult.rewardToMailArrCount > 0 && !isToldByResult)
            TellOfMail(invenResult.rewardWhy, isAll: invenResult.rewardInvenItemArrCount == 0);
    }

    /// <summary>Says that a full bag has sent rewards to the mail. Who hunts on with it does not read that after each kill.</summary>
    public static void TellOfMail(E_REWARD_WHY why, bool isAll)
    {
        if (why == E_REWARD_WHY.FIELD_MOB && Clock.RealTime < s_lastTold + SecondsBetweenKills)
            return;

        s_lastTold = Clock.RealTime;
        UI_SystemMessage.Show(isAll ? TextEnum.MESSAGE_RewardData_02 : TextEnum.MESSAGE_RewardData_01);
    }

    /// <summary>Another character has not read it yet.</summary>
    public static void ForgetToldOfMail() => s_lastTold = double.MinValue;

    public static void SC_RewardToInvenResult(SC_RewardToInvenResult notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
            return;

        var result = notice.invenResult;
        UpdateRewardInvenResult(result);
        var characterIndex = CharacterManager.instance.GetSelectedCharacterObjectData()?.ID ?? 0;
        if (result.rewardInvenItemArrCount < 1)
            return;

        EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Field, result.CreateItems());
        GameApp.instance.UniqueNotificationManager.TryEnqueue(new RewardResultData(result, characterIndex, RewardResultData.DisplayCategories.ITEM));
    }
}
