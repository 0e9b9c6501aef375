/*
 * Raises the attention mark when a battlefield can be joined or a weekly score reward waits. Login
 * registers the check with both sources, then runs it once, so that the mark is right before
 * either of them reports a change.
 */
using Engine;

/// <summary>The red dot of the battlefields: one is open, or a reward of the weekly ranking waits.</summary>
public sealed class BattleFieldIndicatorInformation() : IndicatorInformation(IndicatorTarget.Battlefield, E_CONTENT_TYPE.BATTLE_FIELD)
{
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        BattleFieldManager.ListenForWayIn(WhileLoggedIn, CheckIndicatorState);
        WhileLoggedIn.Add(IndicatorManager.RankIndicatorInformation.OnNeedToCheckHasReward, CheckIndicatorState);
        CheckIndicatorState();
    }

    /// <summary>
    /// Without a battlefield manager only the reward decides.
    /// </summary>
    private void CheckIndicatorState() => SetIndicatorState(
        (BattleFieldManager.instance is var fields && fields.Exists() && fields.CanJoinAnyProgressBattleField())
        || IndicatorManager.RankIndicatorInformation.HasReward(E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE) ? IndicatorState.Attention : IndicatorState.No);
}
