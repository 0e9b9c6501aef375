/*
 * Runs a single pet actor: whose it is, which animation and effects it plays, and whether it can
 * be seen. InitPet has to come first, since it sets the data, the owner and the effect row that
 * the rest reads. From then on EachFrame hides the pet or lets it follow its owner, and the
 * following changes its animation through ChangeAnimState or lets it play through IdleWithEmotion.
 * Both end in PlaySfx, which replaces the running effects with those of the new state. ClearPet
 * ends this, and the actor can then be given to another item.
 */
using System.Numerics;
using Engine;

/// <summary>What an actor says about its pet: the row of the item that it is.</summary>
public sealed class PetObjectData : LivingObjectData
{
    /// <summary>
    /// The index of the item becomes the ID, which PetObject.PetIndex gives out again.
    /// </summary>
    public void SetItemData(ItemDataBlock.Handle item) => (ID, Name, PrefabFileName) = (item.Index, item.ItemName, item.PrefabName);
}

/// <summary>
/// A pet in a scene. It follows its owner (<see cref="PetObject.Chase"/>), plays when there is nothing to do, and hides while
/// he flies. Without an owner it stands on a screen, and only does what that asks for.
/// </summary>
public sealed partial class PetObject : LivingObject
{
    /// <summary>What a pet does, for its effects and emotions.</summary>
    public enum PETSTATE
    {
        /// <summary>
        /// The three emotions have to stay at 0 to 2: PlayAnim and PlayEmotion cast between them
        /// and the index of an emotion.
        /// </summary>
        Emotion1 = 0,
        Emotion2 = 1,
        Emotion3 = 2,
        Walk = 3,
        Run = 4,
        Sprint = 5,
        Recall = 6,
        Extinction = 7,
        Idle = 8,
        Max = 9,
    }

    private const int NumberOfEmotions = 3;
    private const float EMOTION_DELAY = 8;

    /// <summary>
    /// CreateEffect gets this list for its requests, and ClearEffects stops what is in it.
    /// </summary>
    private readonly List<EffectObjectRequest> m_EffectList = new(4);
    private PetEffectData? m_PetEffectData;
    private CharacterObject? m_Owner;
    private float m_EmotionDelay;
    /// <summary>
    /// Starts before the first emotion, because IdleWithEmotion counts up before it plays.
    /// </summary>
    private int m_EmotionIndex = -1;
    private bool m_playsWhileIdle;
    private bool m_Hide;

    // How large it is in the field and on screens, and how it stands there.
    [Stored] public float m_gameScale { get; set; } = 1;
    [Stored] public float m_invenScale { get; set; } = 1;
    [Stored] public float InvenRotation { get; set; } = 180;
    [Stored] public float InvenOffset { get; set; }
    [Stored] public Vector3 InvenPostion { get; set; } = new(-1498, -1000, 0);

    public AnimState AnimState { get; private set; }
    public PetObjectData? PetObjData => LivingData as PetObjectData;
    public int PetIndex => LivingData.ID;

    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Pet;
    public override UserTypes UserType => UserTypes.NonUser;
    public override E_REALM Realm => m_Owner.Exists() ? m_Owner.Realm : E_REALM.NONE;
    public override long GuildNumber => m_Owner.Exists() ? m_Owner.GuildNumber : 0;

    public uint GetOwnerID() => m_Owner.Exists() ? m_Owner.ActorID : 0;

    /// <summary>Makes it the pet of an item. The same actor may have been another one before.</summary>
    /// <param name="isPetHighQuality">It plays while it has nothing to do.</param>
    public void InitPet(ItemDataBlock.Handle item, CharacterObject? owner, bool isPetHighQuality)
    {
        ClearPet();
        var data = new PetObjectData();
        data.SetItemData(item);
        (LivingData, BaseObject) = (data, Owner.FindPath("Object"));
        // Goes from the item to its pet row, and from there to the effects of its kind. If either
        // is missing the pet plays no effects, but works otherwise.
        m_PetEffectData = PetDataTable.instance.GetInfoData(item.Index) is { } info ? PetDataTable.instance.GetPetEffectData(info.EffectTypeIndex) : null;
        (m_Owner, m_playsWhileIdle, ChaseEnabled) = (owner, isPetHighQuality, true);
        // A reused actor may still be hidden from its last owner. BaseObject has to be set by now,
        // since Hide does nothing without it.
        Hide(false);
        if (owner.Exists())
            StartChase(owner);
        else
            ChangeAnimState(AnimState.Idle);
    }

    /// <summary>Forgets whose it was.</summary>
    public void ClearPet()
    {
        ClearEffects();
        (m_Owner, m_PetEffectData) = (null, null);
    }

    public void ChangeScale(bool bInven) => Owner.LocalScale = new(bInven ? m_invenScale : m_gameScale);

    public void PlayAnim(PETSTATE state)
    {
        // Only the emotions and Idle can be asked for; other states are ignored, as walking and
        // running come from following the owner.
        if (state <= PETSTATE.Emotion3)
            PlayEmotion((int)state);
        else if (state == PETSTATE.Idle)
            ChangeAnimState(AnimState.Idle);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (!m_Owner.Exists())
            return;

        Hide(m_Owner.IsHiddenWithOtherPlayers || m_Owner.Controllers?.MovingController is var moving && moving.Exists() && moving.IsFlying);
        // A hidden pet does not follow. Hide makes up for that with a jump to the owner when it
        // shows again.
        if (!m_Hide)
            Follow(m_Owner, Clock.Delta);
    }

    protected override void WhenDisabled() => ClearEffects();

    private void Hide(bool isHidden)
    {
        // Acts only on a change, so EachFrame can call it each time. Without a BaseObject m_Hide
        // stays as it was, and the next call tries again.
        if (m_Hide == isHidden || !BaseObject.Exists())
            return;

        m_Hide = isHidden;
        BaseObject.Active = !isHidden;
        if (!isHidden && m_Owner.Exists())
            Warp();
    }

    private void IdleWithEmotion(float seconds)
    {
        m_EmotionDelay += seconds;
        // The time counts up for every idle pet, but only one that plays while idle gets past
        // here, once more than 8 seconds have gone by.
        if (!m_playsWhileIdle || m_EmotionDelay <= EMOTION_DELAY)
            return;

        m_EmotionDelay = 0;
        // Goes round in order: from -1 to 0, 1, 2 and back to 0.
        m_EmotionIndex = (m_EmotionIndex + 1) % NumberOfEmotions;
        PlayEmotion(m_EmotionIndex);
    }

    private void PlayEmotion(int index)
    {
        // The same state stands for all three emotions; the animator tells them apart by
        // EmotionRandomValue, which runs from 1 to 3.
        AnimState = AnimState.EmotionRandom01;
        if (Animator is var animator && animator.Exists())
        {
            animator.Set(AnimatorHash.EmotionRandomValue, index + 1);
            animator.Set(AnimatorHash.EmotionRandom, true);
        }
        PlaySfx((PETSTATE)index);
    }

    private void ChangeAnimState(AnimState state)
    {
        AnimState = state;
        if (Animator is var animator && animator.Exists())
        {
            // The names are shifted: the animator's Move is for walking, and its Sprint for
            // AnimState.Move, which is running. Idle is what remains when all three are off.
            animator.Set(AnimatorHash.Move, state == AnimState.Walk);
            animator.Set(AnimatorHash.Sprint, state == AnimState.Move);
            animator.Set(AnimatorHash.EmotionRandom, false);
        }
        PlaySfx(state switch
        {
            AnimState.Walk => PETSTATE.Walk,
            AnimState.Move => PETSTATE.Run,
            _ => PETSTATE.Idle,
        });
    }

    /// <summary>
    /// Kept once found, and looked for again when it is missing or gone. Inactive objects are
    /// searched too, as a hidden pet has its BaseObject switched off.
    /// </summary>
    private Animator? Animator => field.Exists() ? field : field = Owner.GetBelow<Animator>(inactiveToo: true);

    private void PlaySfx(PETSTATE state)
    {
        // Comes before the lookup, so the old effects stop even when the new state has none, as
        // with Idle.
        ClearEffects();
        var index = m_PetEffectData is not { } row ? 0 : state switch
        {
            PETSTATE.Emotion1 => row.EmotionEffect1,
            PETSTATE.Emotion2 => row.EmotionEffect2,
            PETSTATE.Emotion3 => row.EmotionEffect3,
            PETSTATE.Walk => row.WalkEffect,
            PETSTATE.Run => row.RunEffect,
            PETSTATE.Sprint => row.SprintEffect,
            _ => 0,
        };
        if (EffectExpressionDataTable.instance.Get(index) is { } expression && EffectManager.instance is var effects && effects.Exists())
            effects.CreateEffect(expression, this, this, null, LOAD_PRIORITY.EFFECT, requests: m_EffectList);
    }

    private void ClearEffects()
    {
        if (m_EffectList.Count > 0 && EffectManager.instance is var effects && effects.Exists())
            effects.StopEmittingAndRemove(m_EffectList, this);
        // Emptied even when the manager is gone, so that no old request is left for the next
        // state.
        m_EffectList.Clear();
    }
}
