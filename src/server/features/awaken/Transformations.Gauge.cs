/*
 * Fills, empties and reports the gauge that a transformation costs. Events for used skills and
 * damage taken lead to Gain, which scales and limits the amount, and then to SetGauge, which
 * stores it and decides whether the client must hear of it. The value lives in the same Progress
 * as the state of the transformation, and that state decides whether the gauge may grow.
 */
namespace Server;

// The gauge fills by the skills that a character uses and the damage that it takes.
internal sealed partial class Transformations
{
    /// <summary>The client predicts each gain, and is corrected this often on the way to a full gauge.</summary>
    private const int Reports = 10;

    private int FullGauge => Tables.Config(Keys.TransformGaugeMax).IntValue;

    private static bool FillsGauge(SceneData map) => map.TransformAttackGauge > 0 || map.TransformDamagedGauge > 0;

    private void RegisterGauge()
    {
        When<CharacterSelected>(selected => Of(selected.Player.Character).Gauge = 0);
        When<HostInvited>(invited => Arrive(invited.Player, invited.Host.Map));
        When<HostEntered>(entered => SendGauge(entered.Actor.Player, entered.Actor.Host.Map));
        When<SkillUsed>(used => Gain(used.User, used.Level.TransformationGaugeAdd * used.User.Host.Map.TransformAttackGauge));
        When<Attacked>(attacked => Gain(attacked.Victim, attacked.Victim.Host.Map.TransformDamagedGauge * AwakenTransformGaugeInformation.DamageGain(
            attacked.Amount, attacked.Victim.MaxHealth,
            Tables.Config(Keys.TransformGaugeAttackedFactor).FloatValue, Tables.Config(Keys.TransformGaugeAttackedMax).FloatValue)));
        Cheat(E_CHEAT_TYPE.AWAKEN_TRANSFORMATION_GAUGE, SetByCheat);
    }

    /// <summary>
    /// A rate of 0.5 turns a gain of 10 into 15, and the sum stops at FullGauge. A map factor of 0
    /// makes the amount 0, which ends here.
    /// </summary>
    public void Gain(Actor? gainer, float amount)
    {
        if (amount > 0 && gainer is PlayerActor actor && HasGauge(actor.Character))
            SetGauge(actor, Math.Min(Of(actor.Character).Gauge + amount * (1 + actor.GetValue(StatusData.StatusTypes.AwakenTransformationGaugeRate)), FullGauge));
    }

    /// <summary>
    /// Only the NONE state fills it, so nothing is gathered from the request until the burning time
    /// is over.
    /// </summary>
    private bool HasGauge(Character character) => Of(character).State == E_AWAKEN_TRANSFORMATION_STATE.NONE && SoulArmorOf(character) is not null;

    private bool SetByCheat(Player player, string[] arguments)
    {
        if (player.Actor is not { } actor || !HasGauge(player.Character) || !uint.TryParse(arguments.FirstOrDefault(), out var gauge))
            return false;

        Of(player.Character).Gauge = Math.Min(gauge, FullGauge);
        SendGauge(player, actor.Host.Map);
        return true;
    }

    /// <summary>The client hears of the map before it loads it, because its action pad is built from that.</summary>
    private void Arrive(Player player, SceneData map)
    {
        var progress = Of(player.Character);
        // Maps of one group share a gauge; coming into another group empties it.
        if (progress.Group != map.TransformGroupId)
            (progress.Group, progress.Gauge) = (map.TransformGroupId, 0);
        SendGauge(player, map);
    }

    private void SetGauge(PlayerActor actor, float value)
    {
        var progress = Of(actor.Character);
        // Compares whole tenths: with a full gauge of 1000, going from 149 to 199 stays at 1 and
        // is not sent, but 200 gives 2 and is.
        var isNews = (int)(value * Reports / FullGauge) != (int)(progress.Gauge * Reports / FullGauge);
        progress.Gauge = value;
        if (isNews)
            SendGauge(actor.Player, actor.Host.Map);
    }

    private void SendGauge(Player player, SceneData map) =>
        player.Send(new SC_AwakenTransformationGauge { gauge = (int)Of(player.Character).Gauge, max = FullGauge, isSupportGaugeMap = FillsGauge(map) });
}
