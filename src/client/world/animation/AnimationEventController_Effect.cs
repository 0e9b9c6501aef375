/*
 * Reacts to events on an actor's model. Steps go on to the actor's BController, while the dash and
 * a mob's death create effects through EffectManager. A knock or a death also makes the rim of the
 * material flare: OnKnockStart picks the adapter that fits the kind of actor, and Flash drives its
 * values with a sequence kept for reuse. Actor has to be set before the first event arrives.
 */
using System.Numerics;
using Engine;

/// <summary>Stands on an actor's model and shows what all actors share: footsteps, the dash, the flash of a hit, and death.</summary>
public sealed class AnimationEventController_Effect : Component
{
    /// <summary>
    /// The rim power climbs from 0 to 2 in 0.1 seconds and falls back in another 0.1, so a whole
    /// flash lasts 0.2 seconds.
    /// </summary>
    private const float FlashPower = 2, FlashExponent = 2, FlashTime = 0.1f;

    private Sequence? m_flash;
    private MaterialPropertyAdapterValue_Float? m_flashed;

    public LivingObject Actor { get; set; } = null!;

    public void OnStepL()
    {
        if (Actor.Controllers.BController is var controller && controller.Exists())
            controller.OnStepL();
    }

    public void OnStepR()
    {
        if (Actor.Controllers.BController is var controller && controller.Exists())
            controller.OnStepR();
    }

    public void OnDashStart() => EffectManager.instance.CreateEffectAsync("FX_Dash_01", Actor, Actor.Owner, CreateOptions.Link);

    public void OnKnockStart()
    {
        switch (Actor)
        {
            case CharacterObject { HitEffectAdapter: var adapter } when adapter.Exists():
                Flash(adapter.rimPower, adapter.rimExponential);
                break;
            case BotObject { HitEffectAdapter: var adapter } when adapter.Exists():
                Flash(adapter.rimPower, adapter.rimExponential);
                break;
            // A monster with IsFuryEffect set matches no case, so its rim values are left alone.
            case MonsterObject { IsFuryEffect: false, MonsterEffectAdapter: var adapter } when adapter.Exists():
                Flash(adapter.rimPower, adapter.rimExponential);
                break;
        }
    }

    public void OnDieStart(ClipEvent animationEvent)
    {
        OnKnockStart();
        if (!Actor.IsMob)
            return;

        EffectManager.instance.CreateEffectWithDelay(
            "FX_Blood", Actor, Actor.Owner, Vector3.Zero, Vector3.One, Vector3.Zero, 0, 0, CreateOptions.Link, EffectDisplayLevels.Low, LOAD_PRIORITY.EFFECT);
        // The event carries the sound: Text is its key and Float the delay. An empty Text means a
        // silent death.
        if (Actor.m_AudioSource.Exists() && animationEvent.Text.Length > 0)
            SoundManager.instance.PlayByKey(new AudioKey(animationEvent.Text), Actor, animationEvent.Float);
    }

    /// <summary>One sequence is replayed for all hits, so flashes neither pile up nor allocate.</summary>
    private void Flash(MaterialPropertyAdapterValue_Float power, MaterialPropertyAdapterValue_Float exponent)
    {
        exponent.destinationValue = FlashExponent;
        power.destinationValue = 0;
        // Has to be set before the restart: the tweens write through this field at each step,
        // which lets one sequence serve whichever adapter was picked last.
        m_flashed = power;
        m_flash ??= NewFlash();
        m_flash.Restart();
    }

    private Sequence NewFlash()
    {
        var flash = Tweens.Sequence()
            .Append(Tweens.Value(0, FlashPower, FlashTime, SetPower).Eased(Ease.OutQuad))
            .Append(Tweens.Value(FlashPower, 0, FlashTime, SetPower).Eased(Ease.InOutQuad));
        flash.On(this);
        return flash;
    }

    private void SetPower(float power) => m_flashed!.destinationValue = power;
}
