/*
 * Carries the scene-side state of one character and answers the questions other code asks about
 * its kind. InitData attaches the CharacterObjectData from which realm, guild and nickname are
 * read, while CharacterType decides user type, hit effect and whether it counts as another player.
 * The engine callbacks pair up: what WhenEnabled subscribes, WhenDisabled removes, and
 * WhenDestroyed stops the timer that PlayerReconnectFlagInField may have started. A dropped
 * connection and a fresh return are two separate flags, and only the second clears itself.
 */
using System.Numerics;
using Engine;

/// <summary>An actor that looks like a player's character: the player's own, another player's, a bot's, or one that a page shows.</summary>
public sealed partial class CharacterObject : LivingObject
{
    private const float CLEAR_RECONNECTED_FLAG_TIME = 10;

    /// <summary>Below this level of detail a character is no longer drawn.</summary>
    private const int CulledLevel = 2;

    /// <summary>The capsule of the character's own template, which a transformation replaces for a time.</summary>
    private float m_OriginCapsuleRadius, m_OriginCapsuleHeight;
    private Vector3 m_OriginCapsuleCenter;

    public CharacterTypes CharacterType { get; set; }
    public CharacterObjectData CharacterData { get; set; } = new();

    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Character;
    /// <summary>
    /// The realm comes from the class record, so until SetTableData has stored one this is the
    /// realm with value 0.
    /// </summary>
    public override E_REALM Realm => (E_REALM)(CharacterData.Record?.Realm ?? 0);
    public override long GuildNumber => CharacterData.GuildNo;
    public override bool IsAttackable => !CompareAIState(AIStateTypes.MovieSceneWait);

    public override UserTypes UserType => CharacterType is CharacterTypes.Player or CharacterTypes.NetPlayer or CharacterTypes.Preview
        or CharacterTypes.SkillPreview or CharacterTypes.SkillAnimationView or CharacterTypes.AwakenSkillAnimationView
        ? UserTypes.User
        : UserTypes.NonUser;

    /// <summary>Another player, or who takes the place of one. This client may move him.</summary>
    public bool IsOtherPlayer => IsUserBot || CharacterType is CharacterTypes.NetPlayer or CharacterTypes.ArenaEnemyBot;

    /// <summary>The nickname.</summary>
    public override string Name
    {
        // Reads and writes go to different places: the getter returns the nickname from the data,
        // the setter stores in the base class. Assigning Name therefore does not change what Name
        // returns; set CharacterNick for that.
        get => CharacterData.CharacterNick;
        set => base.Name = value;
    }

    /// <summary>It flashes when it is hit.</summary>
    public bool UseHitEffect => CharacterType is CharacterTypes.Player or CharacterTypes.NetPlayer or CharacterTypes.UserBotNormal;

    /// <summary>Where the character hears from.</summary>
    public SceneObject HeadTransform => Frame.HeadTransform;

    /// <summary>Another player's connection has dropped.</summary>
    public bool IsNetPlayerReconnecting { get; set; }

    /// <summary>The player has just come back. It clears itself after a while.</summary>
    public bool PlayerReconnectFlagInField
    {
        get;
        set
        {
            field = value;
            // Cancelling first makes a second true restart the full wait instead of leaving the
            // older timer to end it early. With false nothing is started again, so the timer's own
            // call through ClearReconnectFlag ends here.
            CancelTimer(ClearReconnectFlag);
            if (value)
                After(CLEAR_RECONNECTED_FLAG_TIME, ClearReconnectFlag);
        }
    }

    /// <summary>
    /// Compares with the manager's current Player, so the answer depends on that reference and not
    /// on CharacterType; it is false while no manager exists.
    /// </summary>
    public override bool IsPlayer() => CharacterManager.instance is var characters && characters.Exists() && characters.Player == this;

    public override bool IsInPlayerSquad() => PartyManager.instance.PlayerSquad is { } squad && squad.GetPartyMember(ActorID).Exists();

    public override bool IsShowHealEffect() => IsPlayer() || IsInPlayerSquad();

    public override void InitData(LivingObjectData data, bool updateChangeLevel)
    {
        // The cast throws for any other kind of data. The field is set before the base call so
        // that overrides reading CharacterData, such as Realm and GuildNumber, already see the new
        // character.
        CharacterData = (CharacterObjectData)data;
        base.InitData(data, updateChangeLevel);
        CreateEffectController();
    }

    public override void InitDataFromActorInfoDetail(IActorInfoDetail actorInfoDetail) => Controllers.BattleStateController.InitFromActorInfo(actorInfoDetail);

    public override void ApplyBuff(int index)
    {
        // An index for which no buff can be created adds nothing and sends nothing, so the local
        // skill list and the packet stay in step.
        if (BuffData.Create(index, this) is not { } buff)
            return;

        Controllers.PassiveSkillController.Skills.Add(buff);
        CustomPacket.Send_ActorAddBuff(ActorID, index);
    }

    public void SetGameObjectCapsuleColliderValue(SceneObject? item)
    {
        // All three values are taken together from one capsule; without an item or a capsule the
        // earlier values stay.
        if (item.Exists() && item.Get<CapsuleCollider>() is var capsule && capsule.Exists())
            (m_OriginCapsuleCenter, m_OriginCapsuleRadius, m_OriginCapsuleHeight) = (capsule.Center, capsule.Radius, capsule.Height);
    }

    public void UITargetStatusHIde()
    {
        if (Controllers.BController is PlayerController player)
            player.HideTargetStatus();
    }

    public void DisconnectedInField_NetPlayer()
    {
        IsNetPlayerReconnecting = true;
        // The flag is raised in any scene, but only in a field scene is the character also put to
        // idle.
        if (SceneManager.instance.IsFieldScene())
            Controllers.LivingObjectUtilityController.SetAiState(AIStateTypes.Idle);
    }

    public void ReconnectedInField_NetPlayer() => IsNetPlayerReconnecting = false;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // The length check comes before the write because a model may have fewer levels; index 2
        // needs at least three.
        if (!GameAppPrePlay.IsPrePlay && m_LODGroup.Exists() && m_LODGroup.Levels.Length > CulledLevel)
            m_LODGroup.Levels[CulledLevel].Height = GameApp.instance.m_characterCulledValue;
        DefaultFieldMaterialType = FieldMaterialManager.instance.Default;
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        InitializeFieldMaterial();
    }

    protected override void WhenEnabled()
    {
        if (!IsAvatar)
            UpdateEquipEffect();
        // Subscribed on every enable, so the removal in WhenDisabled must stay, or a character
        // switched off and on would handle one load end twice.
        OnCharacterLoadEnd.Add(OnCharacterLoadCompleted);
    }

    protected override void WhenDisabled()
    {
        UnloadEquipEffects();
        OnCharacterLoadEnd.Remove(OnCharacterLoadCompleted);
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        // Goes through the setter for its side effect: it cancels a pending ClearReconnectFlag,
        // which would otherwise fire on a destroyed character.
        PlayerReconnectFlagInField = false;
    }

    private void ClearReconnectFlag() => PlayerReconnectFlagInField = false;
}
