/*
 * Shows a landed blow on this client without touching health or the damage draws. EffectProcess
 * shows the number, flashes the target and plays the skill's trigger effects, while
 * CamShakeProcess shakes the camera for the local player's own blows. The two kinds of shake have
 * separate configuration keys and cooldowns.
 */
using Engine;

// What the player sees of a blow: the number, the flash, the effects and a shake of the camera.
public sealed partial class DamageController
{
    private static readonly ShakeKeys NormalShake = new(""), CriticalShake = new("Critical");

    /// <summary>
    /// The very low start lets the first shake of each kind pass its cooldown.
    /// </summary>
    private double m_lastTimeNormalAttackCamShake = float.MinValue, m_lastTimeCriticalAttackCamShake = float.MinValue;

    public void EffectProcess(
        LivingObject attacker, LivingObject target, Skill skill, int triggerIndex, bool isCritical, float finalDamage,
        SceneObject? targetLink)
    {
        if (!IsNetworkPlayer() && IsInPlay(target))
            ShowNumber(finalDamage, target, targetLink, isCritical ? UI_Damage.EffectType.CRITICAL : UI_Damage.EffectType.NONE);
        target.FlashHit();

        // Without an animation event controller there is no effect player, so only the number and
        // the flash appear.
        var events = attacker.Controllers.AnimationEventController;
        if (!events.Exists())
            return;

        var filter = EffectFilter.ForHitsOf(UtilCode.ConvertToEffectPlayerType(attacker));
        SkillDataTable.instance.RuntimeSkillTriggerHandler.PlayEffect(
            events.EffectPlayer, skill.Index, triggerIndex, target, targetLink, filter);
    }

    public void CamShakeProcess(LivingObject target, bool isCritical)
    {
        if (IsPlayer() && IsInPlay(target))
            CamShakeOnAttackIfConditionMeets(isCritical);
    }

    /// <summary>Shakes now and then, as the client configuration says; not at all where it lacks a key.</summary>
    public bool CamShakeOnAttackIfConditionMeets(bool isCritical)
    {
        var (config, keys) = (ClientConfigDataTable.instance, isCritical ? CriticalShake : NormalShake);
        // A reference to the field, so that the assignment at the end starts the cooldown of this
        // kind alone.
        ref var last = ref isCritical ? ref m_lastTimeCriticalAttackCamShake : ref m_lastTimeNormalAttackCamShake;
        // A ratio of 30 passes when the draw reaches 70, about 30% of the time. It draws from
        // Chance.Source, as using DamageRandom would shift the draws shared with the server.
        if (config.Get(keys.Ratio) is not { } ratio || Chance.Source.NextSingle() * 100 < 100 - ratio.FloatValue)
            return false;
        if (config.Get(keys.Cooltime) is not { } cooltime || cooltime.FloatValue > Clock.RealTime - last)
            return false;
        if (config.Get(keys.Power) is not { } power || config.Get(keys.Time) is not { } time ||
            config.Get(keys.EaseType) is not { } ease || !CameraController.instance.Exists())
            return false;

        CameraController.instance.API_ShakeWithTween(power.FloatValue, time.FloatValue, ease.EaseValue);
        // Set only after a real shake, so a refused one doesn't prolong the cooldown.
        last = Clock.RealTime;
        return true;
    }

    private void ShowNumber(float damage, LivingObject target, SceneObject? targetLink, UI_Damage.EffectType kind)
    {
        if (EffectManager.instance.Exists())
            EffectManager.instance.CreateEffectDamage(damage, Owner, target, targetLink, kind);
    }

    private sealed class ShakeKeys(string suffix)
    {
        /// <summary>
        /// The suffix makes the keys of each kind, such as CamShakeRatio and CamShakeRatioCritical.
        /// </summary>
        public readonly string Ratio = "CamShakeRatio" + suffix, Cooltime = "CamShakeCooltime" + suffix, Power = "CamShakePower" + suffix;
        public readonly string Time = "CamShakeTime" + suffix, EaseType = "CamShakeEaseType" + suffix;
    }
}
