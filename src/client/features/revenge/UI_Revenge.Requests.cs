/*
 * Checks whether a killer can be pursued, asks the player to confirm, and starts or ends the
 * pursuit. RequestRevenge puts the chosen killer into a static field, which the handlers of the
 * message box read later. Confirm then either follows the target already set or sends the request
 * to remember and pursue a new one. FollowRevengeTarget traces a killer whose character object
 * exists and otherwise requests a channel change to him; FollowRevengeTargetOnArrival polls for
 * his object.
 */
using System.Collections;
using Engine;

// What both the page and the play screen ask for.
public sealed partial class UI_Revenge
{
    private const float SecondsToAppear = 5;

    private static RevengeTargetInfo? currentTarget;
    private static RevengeTargetInfo? newTarget;

    /// <param name="targetCharObj">The killer, if he is near.</param>
    public static bool CanRevenge(long characterNum, out CharacterObject? targetCharObj)
    {
        targetCharObj = null;
        // Numbers of 0 or below and killers without a scene (sceneIndex 0) are refused before the
        // scene table is asked.
        if (characterNum <= 0 || Store.GetKillerInfo(characterNum) is not { sceneIndex: > 0 } killer)
            return false;
        if (!SceneDataTable.instance.CheckRevenge(killer.sceneIndex) || killer.area_state == E_REGION_STATE.SANCTUARY)
            return false;

        targetCharObj = CharacterManager.instance.GetCharacterObject(characterNum);
        // Without a character object the stored data alone decides; with one, the area he stands
        // in must also be no sanctuary.
        return !targetCharObj.Exists() || Area.GetAreaState(AreaManager.instance.GetArea(targetCharObj.AreaID)) != AreaStateTypes.Sanctuary;
    }

    /// <summary>Asks the player whether he takes revenge. Near by it is free.</summary>
    public static void RequestRevenge(long characterNum)
    {
        currentTarget = Store.GetKillerInfo(Store.RevengeTargetCharacterNumber);
        newTarget = Store.GetKillerInfo(characterNum);
        if (newTarget is null)
            return;

        var isRemembered = Store.IsInMemory(characterNum);
        var isChange = currentTarget is not null && currentTarget != newTarget;
        // Only an addition to a full memory stops here. With 5 remembered and nobody pursued a
        // sixth is refused, but he passes if he is to replace the current target.
        if (!isChange && !isRemembered && Store.MemoryKillers.Count >= SC_RevengeInfo.MemorizedMembersCount)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_Revenge_100432);
            return;
        }

        var title = TextEnum.MSG_TITLE_NOTICE.Text();
        var message = isChange
            ? TextEnum.UI_Revenge_15000188.Text(currentTarget!.CharacterNickName, newTarget.CharacterNickName)
            : TextEnum.UI_Revenge_15000187.Text(newTarget.CharacterNickName);
        if (!CanRevenge(characterNum, out var killer))
        {
            // For a killer not remembered, OK clears LastKiller, so the play screen falls back to
            // the pursued target.
            if (isRemembered)
                UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_Revenge_15000189);
            else
                UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_Revenge_214).OnOK = Dismiss;
            return;
        }

        // Capped before the cast, so that 3,000,000,000 gold becomes 2,147,483,647 instead of
        // wrapping to a negative number.
        var gold = (int)Math.Min(UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0), int.MaxValue);
        var box = killer.Exists()
            ? UI_BMessageBox.ShowOkCancel(title, $"{message}\n\n{TextEnum.UI_Revenge_15001187.Text()}")
            : UI_BMessageBox.ShowPay(title, message, Store.revengeCost.cost, E_PRICE_TYPE.COIN, true, gold);
        box.OnOK = killer.Exists() ? ConfirmNear : ConfirmPaid;
        box.OnCancel = Dismiss;
    }

    /// <summary>Asks whether the pursuit shall end.</summary>
    public static void RequestRevengeStop()
    {
        if (Store.GetKillerInfo(Store.RevengeTargetCharacterNumber) is { } target)
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK.Text(), target.CharacterNickName + TextEnum.UI_Revenge_15000190.Text()).OnOK =
                () => PacketFlow_PVP.CS_RevengeMemoryRemove(target.CharacterNumber, true);
    }

    public static void FollowRevengeTarget(long characterNum) => FollowRevengeTarget(Store.GetKillerInfo(characterNum));

    /// <summary>Runs after him, or goes to the field that he is on.</summary>
    public static void FollowRevengeTarget(RevengeTargetInfo? target)
    {
        if (target is null)
            return;

        if (CharacterManager.instance.GetCharacterObject(target.CharacterNumber) is var killer && killer.Exists())
        {
            FieldManager.instance.StartTracingRevengeTarget(killer);
            Pages.BackToFirst();
        }
        else if (PartyMatchingManager.instance.IsPartyMatching)
        {
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.UI_Revenge_100672).OnOK = () => PartyMatchingManager.instance.EndMatchFor(Go);
        }
        else
        {
            SceneManager.CancelMatchingFirst(Go);
        }

        // Both matching branches take this as a callback, so the channel change is requested only
        // when they call it.
        void Go()
        {
            UserDataStorage.ChannelInfo.Value.RequestChannelChange(
                target.gameServerIndex, target.m_HostDisplayIndex, target.UserNumber, target.CharacterNumber, E_FIELD_JOIN_TYPE.REVENGE, 0);
            Pages.BackToFirst();
        }
    }

    /// <summary>Those who are on a field appear shortly after the player has come there.</summary>
    public static void FollowRevengeTargetOnArrival(long characterNum) => UIManager.instance.StartRoutine(FollowWhenSeen(characterNum));

    private static IEnumerator FollowWhenSeen(long characterNum)
    {
        // Looks once a frame for up to 5 seconds, first after one frame has passed. If he does not
        // appear, the routine ends without tracing.
        for (var since = Clock.Time; Clock.Time < since + SecondsToAppear;)
        {
            yield return null;
            if (CharacterManager.instance.GetCharacterObject(characterNum) is var killer && !killer.Exists())
                continue;
            FieldManager.instance.StartTracingRevengeTarget(killer);
            yield break;
        }
    }

    /// <summary>It was free because he was near. Should he have left, the player is asked anew.</summary>
    private static void ConfirmNear()
    {
        // Asking anew repeats all checks of RequestRevenge, which without a character object ends
        // in the paid box or a refusal.
        if (newTarget is { CharacterNumber: var number } && !CharacterManager.instance.GetCharacterObject(number).Exists())
            RequestRevenge(number);
        else
            Confirm();
    }

    private static void ConfirmPaid()
    {
        // The balance is read again because it may have changed while the box was open; exactly
        // the cost is enough.
        if (UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0) >= Store.revengeCost.cost)
            Confirm();
        else
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MSG_FAIL_GOLD);
    }

    private static void Confirm()
    {
        if (newTarget is null)
            return;
        // If he is already the target, nothing has to be registered and the way to him starts at
        // once.
        if (newTarget.CharacterNumber == Store.RevengeTargetCharacterNumber)
            FollowRevengeTarget(newTarget);
        else
            PacketFlow_PVP.CS_RevengeMemoryAdd(newTarget.CharacterNumber, true);
    }

    /// <summary>The play screen offers him no longer.</summary>
    private static void Dismiss() => Store.LastKiller = null;
}
