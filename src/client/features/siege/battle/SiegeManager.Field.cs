/*
 * Follows a siege's field through manager events, in two independent halves. WatchField passes
 * arriving and leaving characters on to the commander marks and reports the capture of the core to
 * its gauge; StopWatchingField takes those handlers off again. StartHpAlertCheck listens for new
 * monsters and controllable objects, gives those whose server number has health marks an
 * HPAlertData, and lets it run while the object is on the player's side. ClearHpAlertCheck undoes
 * this and runs before a new set of marks is taken.
 */
using Engine;

// What stands on the field: its core, and the player's own gates and camps, whose losses are announced.
public sealed partial class SiegeManager
{
    private const float AlertSeconds = 5;

    /// <summary>By the server's number of the object.</summary>
    private Dictionary<uint, List<SiegeObjectHpAlertData>> m_HpAlertDatas = [];
    private readonly Dictionary<LivingObject, HPAlertData> m_HpAlertObjectAlertDatas = [];

    /// <summary>Watches the health of an object while it is on the player's side.</summary>
    public sealed class HPAlertData
    {
        private readonly LivingObject m_LivingObject;
        private readonly List<SiegeObjectHpAlertData> m_AlertDatas;
        private float m_PreviousHP;

        public HPAlertData(LivingObject livingObject, List<SiegeObjectHpAlertData> alertDatas)
        {
            (m_LivingObject, m_AlertDatas) = (livingObject, alertDatas);
            // FindLast below relies on this order: the lowest percent has to come last, or a heavy
            // blow would announce the wrong mark. The list is sorted in place and is shared by
            // objects with the same server number.
            m_AlertDatas.Sort();
        }

        public void Start()
        {
            if (!m_LivingObject.Exists())
                return;
            // Taken anew at each start, so that health lost while the object was on another side
            // is not announced.
            m_PreviousHP = m_LivingObject.LivingData.Health.Value;
            m_LivingObject.LivingData.Health.AddListenerDelegate(OnHealthChanged, getValue: false);
        }

        public void Stop()
        {
            if (m_LivingObject.Exists())
                m_LivingObject.LivingData.Health.RemoveListenerDelegate(OnHealthChanged);
        }

        /// <summary>A blow that takes it below several marks is announced once, with the lowest. What has fallen is not about to.</summary>
        private void OnHealthChanged(float health, ParameterType parameter)
        {
            var (most, previous) = (m_LivingObject.LivingData.MaxHealth.Value, m_PreviousHP);
            m_PreviousHP = health;
            // With 1000 at most, a blow from 800 to 450 goes from 80 to 45 percent: marks at 75
            // and 50 are passed, one at 25 is not, and 50 is shown. The old value must lie above
            // the mark and the new one may equal it, so landing exactly on 50 announces it and the
            // next blow does not repeat it. Healing above a mark arms it again.
            if (health > 0 && m_AlertDatas.FindLast(alert => previous / most * 100 > alert.HpAlertPercent && health / most * 100 <= alert.HpAlertPercent) is { } passed
                && TextDataTable.instance.GetTextData(passed.HpAlertTextIndex) is { IsNotNull: true } text)
            {
                UI_SystemMessage.Show(new MessageAndSound(string.Format(System.Globalization.CultureInfo.InvariantCulture, text.Text, m_LivingObject.Name), text.SoundKey),
                    useQueue: true, AlertSeconds);
            }
        }
    }

    private void WatchField()
    {
        // A second call would otherwise add the handlers twice.
        StopWatchingField();
        CharacterManager.instance.OnCharacterCreated.Add(OnCharacterCreated);
        CharacterManager.instance.OnCharacterRemoved.Add(OnCharacterRemoved);
        InteractableObjectManager.instance.OnInteractStarted.Add(OnCallbackSiegeCoreInteractObjStarted);
        InteractableObjectManager.instance.OnInteractCanceled.Add(OnCallbackSiegeCoreInteractObjCanceled);
        InteractableObjectManager.instance.OnInteractFinished.Add(OnCallbackSiegeCoreInteractObjFinished);
    }

    private void StopWatchingField()
    {
        if (CharacterManager.instance is var characters && characters.Exists())
        {
            characters.OnCharacterCreated.Remove(OnCharacterCreated);
            characters.OnCharacterRemoved.Remove(OnCharacterRemoved);
        }
        if (InteractableObjectManager.instance is var things && things.Exists())
        {
            things.OnInteractStarted.Remove(OnCallbackSiegeCoreInteractObjStarted);
            things.OnInteractCanceled.Remove(OnCallbackSiegeCoreInteractObjCanceled);
            things.OnInteractFinished.Remove(OnCallbackSiegeCoreInteractObjFinished);
        }
    }

    /// <summary>The core of the castle.</summary>
    public MapObjectData? Throne => MapObjectManager.instance.MapObjectDataFile.Values
        .FirstOrDefault(place => place.MapObjectType == MapObjectData.DataType.InteractableObject && place.ObjectID == CurrentSiegeMapRuleData?.CoreInteractObjIndex);

    /// <summary>
    /// Without a map rule the left side is null, which equals no number, so nothing counts as the
    /// core.
    /// </summary>
    private bool IsCore(InteractableObject thing) => CurrentSiegeMapRuleData?.CoreInteractObjIndex == thing.MapObjectData.ObjectID;

    private void OnCallbackSiegeCoreInteractObjStarted(uint interactingActorId, InteractableObject interactableObject, int stateDurationMsec)
    {
        if (!IsCore(interactableObject) || CharacterManager.instance.GetCharacterObjectByActorID(interactingActorId) is var character && !character.Exists())
            return;

        // A defender sees whoever takes the core in the enemy's colour; a besieger tells his own
        // guild from the rival ones.
        var color = MySiegePlayPartyType == SiegePlayParty.DEFENSE ? ColorEnemyGuild
            : character.GuildNumber == MyGuildStatus.guildNo ? ColorMyGuild
            : ColorAttackOtherGuild;
        // The start may create the gauge; cancelling and finishing touch one that is already on
        // screen. The duration comes in milliseconds, so 5000 becomes 5 seconds.
        UIManager.instance.GetOrNew<UI_SiegeGaugeOccupation>().OnSiegeCoreOccupationStart(
            stateDurationMsec * 0.001f, UserDataStorage.CastleWarInfo.Value.GetGuildName(character.GuildNumber), color);
    }

    private void OnCallbackSiegeCoreInteractObjCanceled(uint interactingActorId, InteractableObject interactableObject, int stateDurationMsec)
    {
        if (IsCore(interactableObject) && PacketFlow.TryGetScreen<UI_SiegeGaugeOccupation>(out var gauge))
            gauge.OnSiegeCoreOccupationCanceled();
    }

    private void OnCallbackSiegeCoreInteractObjFinished(uint interactingActorId, InteractableObject interactableObject, int stateDurationMsec)
    {
        if (IsCore(interactableObject) && PacketFlow.TryGetScreen<UI_SiegeGaugeOccupation>(out var gauge))
            gauge.OnSiegeCoreOccupationFinished();
    }

    private void StartHpAlertCheck(Dictionary<uint, List<SiegeObjectHpAlertData>> data)
    {
        ClearHpAlertCheck();
        m_HpAlertDatas = data;
        if (data.Count == 0)
            return;
        MonsterManager.instance.OnMonsterCreated.Add(OnMonsterCreated);
        ControllableObjectManager.instance.OnControllableObjectCreated.Add(OnControllableObjectCreated);
    }

    private void ClearHpAlertCheck()
    {
        if (MonsterManager.instance is var monsters && monsters.Exists())
            monsters.OnMonsterCreated.Remove(OnMonsterCreated);
        if (ControllableObjectManager.instance is var weapons && weapons.Exists())
            weapons.OnControllableObjectCreated.Remove(OnControllableObjectCreated);
        foreach (var (watched, alert) in m_HpAlertObjectAlertDatas)
        {
            alert.Stop();
            if (watched.Exists())
                watched.OnIdFriendFoeChanged.Remove(OnIdFriendFoeChanged);
        }
        m_HpAlertObjectAlertDatas.Clear();
        // A new dictionary instead of emptying the old one, which was handed in by the caller of
        // StartHpAlertCheck.
        m_HpAlertDatas = [];
    }

    private void OnMonsterCreated(MonsterObject monster) => OnLivingObjectCreated(monster, monster.m_fieldMobIDInServer);

    private void OnControllableObjectCreated(ControllableObject weapon) => OnLivingObjectCreated(weapon, weapon.FieldIDInServer);

    private void OnLivingObjectCreated(LivingObject livingObject, uint fieldId)
    {
        // TryAdd keeps the first watcher if the same object is reported again, so its handler is
        // not added twice. The watcher is not started here: OnIdFriendFoeChanged does that when
        // the sides match.
        if (!m_HpAlertDatas.TryGetValue(fieldId, out var alerts) || !m_HpAlertObjectAlertDatas.TryAdd(livingObject, new(livingObject, alerts)))
            return;
        livingObject.OnIdFriendFoeChanged.Add(OnIdFriendFoeChanged);
    }

    private void OnIdFriendFoeChanged(LivingObject livingObject)
    {
        if (!m_HpAlertObjectAlertDatas.TryGetValue(livingObject, out var alert))
            return;
        // Stop comes first in either case: it ends the watch on an object that has changed sides,
        // and keeps Start from adding a second listener to one that has not.
        alert.Stop();
        if (Player is var player && player.Exists() && livingObject.IdFriendFoe == player.IdFriendFoe)
            alert.Start();
    }
}
