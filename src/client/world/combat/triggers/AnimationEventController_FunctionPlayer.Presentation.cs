/*
 * Carries out the events that let an actor be heard, move or change its looks. Most functions
 * check that the event applies to this actor and pass it on to a controller, a manager or
 * m_Parent, which does the work over time; the call itself does not wait. Move and
 * MoveWithDirection differ in direction, obstacles and target, but both end in Slide, which starts
 * the movement. The two transformation events form a pair, start before complete, and both go by
 * the character's AwakenTransformState.
 */
using System.Numerics;
using Engine;

// Sounds, moves and changes of the actor's looks.
public sealed partial class AnimationEventController_FunctionPlayer
{
    /// <summary>
    /// Also decides, through OwnsScreen, whose skills may take over the camera.
    /// </summary>
    private bool IsSomebodyElse => Utility.IsNetworkPlayer() || Owner.IsBot;

    /// <summary>Other players and bots are heard in a duel only.</summary>
    private bool IsAudible => !IsSomebodyElse || SceneManager.instance.IsArenaPvpScene();

    [SkillTriggerFuncType("Plays a sound template")]
    public void PlaySound(string shortFileName)
    {
        if (IsAudible)
            SoundManager.instance.Play(
                PathUtility.GetFullPath(PathUtility.SpecialFolder.SoundPrefab, shortFileName), Owner.Owner, SoundManager.OutputType.SFX);
    }

    [SkillTriggerFuncType("Plays a sound by its key")]
    public void PlaySoundByKey(AudioKey key, float delay, bool stopAndPlay)
    {
        // A blow without a sound arrives here with an empty key and is passed over. Hits ask for
        // no delay and for stopAndPlay false, which becomes a one-shot.
        if (!string.IsNullOrEmpty(key.Key) && IsAudible && Owner.m_AudioSource.Exists())
            SoundManager.instance.PlayByKey(key, Owner, delay, oneShot: !stopAndPlay, null, LOAD_PRIORITY.SOUND);
    }

    [SkillTriggerFuncType("Stops the actor's movement"), SkillTriggerFuncServer]
    public void ForceStop()
    {
        if (Controllers.MovingController.Exists())
            Controllers.MovingController.InitMovement();
    }

    /// <param name="ignoreCollisionType">Despite its name, who stops the move.</param>
    [SkillTriggerFuncType("Moves the actor forward"), SkillTriggerFuncServer]
    public void Move(float distance, float time, CollisionTypes ignoreCollisionType)
    {
        // Another player's moves come from the server.
        if (LivingObjectUtilityController.IsNetworkPlayer(Owner))
            return;

        var masks = SceneManager.instance.LayerMasks;
        // Map objects block every such move; each flag adds one kind of actor. With Monster and
        // FieldBoss set, a player's character is stopped by the map, normal monsters and bosses,
        // but a mob only by the map and normal monsters, because the boss layer is left out for
        // mobs.
        var blocking = masks.MapObject |
            ((ignoreCollisionType & CollisionTypes.Monster) != 0 ? masks.NormalMonster : 0) |
            ((ignoreCollisionType & CollisionTypes.Character) != 0 ? masks.Character : 0) |
            ((ignoreCollisionType & CollisionTypes.FieldBoss) != 0 && !Owner.IsMob ? masks.Boss : 0);
        // A local player who is steering by hand gets no target, so that the skill's move is not
        // tied to one against the input.
        Slide(distance, time, Vector3.Zero, blocking, IsLocalCharacter && IsPlayerManualMoving() ? null : TargetOf(m_Parent));
    }

    [SkillTriggerFuncType("Moves the actor in a direction of its own frame; every actor stops it"), SkillTriggerFuncServer]
    public void MoveWithDirection(float distance, float time, Vector3 direction, CollisionTypes ignoreCollisionType)
    {
        var masks = SceneManager.instance.LayerMasks;
        // The direction is turned into world space once, at the start; a later turn of the actor
        // does not bend the path.
        Slide(distance, time, Vector3.Transform(direction, Owner.Owner.Rotation), masks.MapObject | masks.LivingObject, null);
    }

    [SkillTriggerFuncType("Changes the speed of the motion for a time"), SkillTriggerFuncServer]
    public void ChangeAnimationSpeed(float time, float speed) => m_Parent.ChangeAnimationSpeed(time, speed);

    /// <summary>Only its own: a blow that a skill has cut short raises its events for as long as the two motions blend.</summary>
    [SkillTriggerFuncType("Lets the next input cut the motion short")]
    public void EnableActionCancelable()
    {
        // Without a current skill the index is null and matches nothing, so the motion stays
        // uncancelable by this event.
        if (Controllers.BController.Exists() && Controllers.ActiveSkillController.SkillCurrent?.Index == m_SkillIndex)
            Controllers.BController.SetActionCancelable(true);
    }

    [SkillTriggerFuncType("Changes how fast a monster turns, for a time")]
    public void ChangeLookAtSpeed(float speed, float time) => m_Parent.ChangeLookAtSpeed(speed, time);

    [SkillTriggerFuncType("Has no effect; old triggers may still name it")]
    public void SetMeshTrailRecord(bool enable, float delay, int frame) { }

    [SkillTriggerFuncType("Makes the actor larger or smaller for a time")]
    public void ChangeScale(float scale, float changingTime, float delayTime, float returningTime, Ease chaningEase, Ease returningEase) =>
        Controllers.PassiveSkillController.Skills.Add(
            new PassiveSkillComponentScaling(Owner, scale, changingTime, delayTime, returningTime, chaningEase, returningEase));

    [SkillTriggerFuncType("Starts a tutorial")]
    public void PlayTutorial(int tutorialIndex) => TutorialManager.instance.PlayTutorial(tutorialIndex, bypassServerHandshake: true);

    [SkillTriggerFuncType("Shows the casting bar below a boss's gauge")]
    public void CastingBar(float castingTime)
    {
        // The name comes from the skill that raised the event. An unknown skill, or a boss gauge
        // that is not showing, means no bar.
        if (SkillDataTable.instance.GetSkill(m_SkillIndex) is { } skill && UI_BossStatus.IsUIShowing())
            UI_Gauge_CastingBar.StartSkillCastingBar(
                skill.Name + TextDataTable.instance.GetText(TextEnum.UI_BossStatus_15000262), castingTime);
    }

    [SkillTriggerFuncType("Starts a monster's glow of fury")]
    public void StartFuryEffect()
    {
        if (Owner is MonsterObject monster)
            monster.StartFuryEffect();
    }

    [SkillTriggerFuncType("The moment at which a character's transformation starts"), SkillTriggerFuncServer]
    public void AwakenTransformStart()
    {
        // The motion can also play on a character that is not transforming, or on another kind of
        // actor; neither may be changed here.
        if (Owner is not CharacterObject { AwakenTransformState: not E_AWAKEN_TRANSFORMATION_STATE.NONE } character)
            return;

        character.Appearance.CharacterData.PartGameObjectInfo?.ChangeFromSkinnedMeshObjectToAwakenObject();
        Controllers.AnimationController.ChangeAwakenController();
        // Set after the controller has been exchanged, so that the state goes to the new
        // controller and not to the one it replaces.
        Controllers.AnimationController.SetAnimState(AnimState.AwakenTransform);
    }

    [SkillTriggerFuncType("The moment at which a character's transformation is complete"), SkillTriggerFuncServer]
    public void AwakenTransformComplete()
    {
        if (Owner is not CharacterObject character)
            return;

        // The state may be NONE by the time this event arrives. Then the transformation is ended
        // instead of completed; hiding the base model is only for a character that is still
        // transformed.
        if (character.AwakenTransformState == E_AWAKEN_TRANSFORMATION_STATE.NONE)
            character.AwakenTransformEnd();
        else if (character.BaseModelObject.Exists())
            character.BaseModelObject.Active = false;
    }

    private void Slide(float distance, float time, Vector3 direction, int blocking, LivingObject? target)
    {
        // Actors without a navigation controller are not moved by skills at all.
        if (Controllers.NavigationController is null)
            return;

        // Linear easing keeps the speed even: a distance of 3 in 0.5 seconds is 6 per second
        // throughout. A target that is dead or gone is passed as null, and the move still takes
        // place.
        Controllers.MovingController.MoveUsingTweener(
            distance, time, 0, direction, blocking, Ease.Linear, passCollider: true, null, null, IsLiving(target)
                ? target
                : null, enumMoveReason.skillMove);
    }
}
