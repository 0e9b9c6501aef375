/*
 * Turns the states on an actor into locks, AI changes and reduced damage on the client, with one
 * handler per work type that counts the states behind it. Add creates the handler and runs OnAdd
 * for the first state of a type, and Remove runs OnRemove for the last; by default both end in
 * SetLocks. OnDamage passes the same damage value through the handlers in turn. Work types without
 * an effect here still get a handler that merely counts, so that Find can answer for them.
 */
using Engine;

// What each work type does on the client; everything else that a state does is the server's.
public sealed partial class StateController
{
    /// <summary>One handler for each work type of which the actor has states.</summary>
    private sealed class StateHandlerCollection
    {
        /// <summary>
        /// Holds at most one handler per work type, since Add creates one only after Find has found
        /// none.
        /// </summary>
        private readonly List<StateHandler> m_handlers = [];

        public StateHandler? Find(E_STATE_WORK workType)
        {
            foreach (var handler in m_handlers)
            {
                if (handler.Row.WorkType == workType)
                    return handler;
            }
            return null;
        }

        /// <returns>Whether it is the first of its type.</returns>
        public bool Add(StateInfo state, LivingObject owner)
        {
            if (Find(state.StateData.WorkType) is { } present)
            {
                // A further state of a type only raises the count, except that SpecialSkillHandler
                // also takes over the new row.
                present.AddRef(state.StateData);
                return false;
            }

            var handler = Create(state.StateData.WorkType);
            (handler.Row, handler.Owner) = (state.StateData, owner);
            // The row and the owner are set by now, because OnAdd reads them. The handler joins
            // the list first, so that whatever OnAdd sets off already finds the work type present.
            m_handlers.Add(handler);
            handler.OnAdd();
            return true;
        }

        /// <returns>Whether it was the last of its type.</returns>
        public bool Remove(StateInfo state)
        {
            // RemoveRef counts down inside this condition, so a state may pass here only once. Two
            // holds bring the count to 2; the first to leave makes it 1 and returns false, the
            // second makes it 0 and goes on to release the lock.
            if (Find(state.StateData.WorkType) is not { } handler || !handler.RemoveRef())
                return false;

            m_handlers.Remove(handler);
            handler.OnRemove();
            return true;
        }

        public void OnDamage(ref float damage, LivingObject? attacker)
        {
            // No handler may be added or removed during this loop, or the enumeration throws.
            foreach (var handler in m_handlers)
                handler.OnDamage(ref damage, attacker);
        }

        /// <summary>
        /// INVINCIBLE has no entry and gets the default handler: its immunity comes from
        /// UpdateImmunity, not from a lock.
        /// </summary>
        private static StateHandler Create(E_STATE_WORK workType) => workType switch
        {
            E_STATE_WORK.INVINCIBLE_PK => new InvinciblePkHandler(),
            E_STATE_WORK.INVINCIBLE_EVENT => new InvincibleHandler(),
            E_STATE_WORK.DAMAGE_REDUCE => new DamageAbsorbeHandler(),
            E_STATE_WORK.UNCONTROL_ALL => new UncontrolAllHandler(),
            E_STATE_WORK.UNCONTROL_ATTACK => new AttackSilenceHandler(),
            E_STATE_WORK.UNCONTROL_SKILL => new SkillSilenceHandler(),
            E_STATE_WORK.UNCONTROL_MOVE => new HoldHandler(),
            E_STATE_WORK.UNCONTROL_BLIND => new BlindHandler(),
            E_STATE_WORK.UNCONTROL_HORROR => new FearHandler(),
            E_STATE_WORK.UNCONTROL_HEAL => new UncontrolHealHandler(),
            E_STATE_WORK.SPECIAL_MOTION => new SpecialMotionHandler(),
            E_STATE_WORK.SPECIAL_SKILL => new SpecialSkillHandler(),
            _ => new DefaultHandler(),
        };
    }

    private abstract class StateHandler
    {
        /// <summary>
        /// Starts at 1 for the state that created the handler, which does not pass through AddRef.
        /// </summary>
        private int m_refCount = 1;

        /// <summary>That of the first state of the type, also when only later ones are left.</summary>
        public StateData Row { get; set; } = null!;
        public LivingObject Owner { get; set; } = null!;

        protected LivingObjectData Data => Owner.LivingData;

        public virtual void AddRef(StateData row) => m_refCount++;

        public bool RemoveRef() => --m_refCount < 1;

        public virtual void OnAdd() => SetLocks(true);

        public virtual void OnRemove() => SetLocks(false);

        public virtual void OnDamage(ref float damage, LivingObject? attacker) { }

        protected virtual void SetLocks(bool isOn) { }
    }

    private sealed class DefaultHandler : StateHandler;

    private sealed class AttackSilenceHandler : StateHandler
    {
        protected override void SetLocks(bool isOn) => Data.AttackLock.Lock(AttackLockType.Silence, isOn);
    }

    private sealed class SkillSilenceHandler : StateHandler
    {
        protected override void SetLocks(bool isOn) => Data.SkillLock.Lock(SkillLockType.Silence, isOn);
    }

    private sealed class HoldHandler : StateHandler
    {
        protected override void SetLocks(bool isOn) => Data.MoveLock.Lock(MoveLockType.Hold, isOn);
    }

    private sealed class BlindHandler : StateHandler
    {
        protected override void SetLocks(bool isOn) => Data.ZeroAccuracy.Lock(ZeroAccuracyType.Blind, isOn);
    }

    private sealed class UncontrolHealHandler : StateHandler
    {
        protected override void SetLocks(bool isOn) => Data.NoHealLock.Lock(NoHealType.NoHeal, isOn);
    }

    private sealed class InvinciblePkHandler : StateHandler
    {
        /// <summary>
        /// The scene matters only when the lock is set. The release passes false in any scene, so
        /// it also works after a change of scene.
        /// </summary>
        protected override void SetLocks(bool isOn) =>
            Data.PkLock.Lock(PkLockType.InvinciblePk, isOn && SceneManager.instance.IsBattleServerUseScene());
    }

    private sealed class FearHandler : StateHandler
    {
        /// <summary>
        /// The three locks are set and released together. Unlike a stun, fear sets no AI state, so
        /// there is none to undo at its end.
        /// </summary>
        protected override void SetLocks(bool isOn)
        {
            Data.ActionLock.Lock(ActionLockType.Fear, isOn);
            Data.ClientControlLock.Lock(ClientControlLockTypes.Fear, isOn);
            Data.NavAgentPushLock.Lock(NavAgentPushLockTypes.Fear, isOn);
            if (isOn)
                Owner.Controllers.BController.SetActionCancelable(true);
        }
    }

    /// <summary>
    /// Each subclass brings lock bits of its own, so that the end of one kind does not release the
    /// bits of the other.
    /// </summary>
    private abstract class StunHandler(ActionLockType action, MoveLockType move) : StateHandler
    {
        protected override void SetLocks(bool isOn) => Stuns.Set(Owner, action, move, isOn);
    }

    private sealed class InvincibleHandler() : StunHandler(ActionLockType.Invincible, MoveLockType.Invincible);

    private sealed class UncontrolAllHandler() : StunHandler(ActionLockType.UncontrolAll, MoveLockType.UncontrolAll);

    private sealed class DamageAbsorbeHandler : StateHandler
    {
        /// <summary>Shields add up, on the server too.</summary>
        public override void OnDamage(ref float damage, LivingObject? attacker)
        {
            // One handler serves all shields, so it walks the actor's list instead of using Row.
            // Each shield works on what the earlier ones left: a hit of 250 on two shields that
            // absorb 100 each falls to 150, then to 50, and a third would bring it to 0, not
            // below.
            foreach (var state in Owner.Controllers.StateController.StateInfoList)
            {
                if (state.StateData.WorkType == E_STATE_WORK.DAMAGE_REDUCE)
                    damage = state.StateData.Absorb(damage, Data.StatusCurrent.GetValue(StatusData.StatusTypes.HP), attacker.Exists());
            }
        }
    }

    private sealed class SpecialMotionHandler : StateHandler
    {
        public override void OnAdd()
        {
            // There must be at least two values with fury as the second, as in "1/fury". SetLocks
            // stays empty here, so the end of the state changes nothing.
            if (Row.WorkValuesString is not [_, "fury", ..])
                return;

            // Only the client that runs an actor takes up its next state.
            var api = Owner.Controllers.LivingObjectUtilityController;
            if (Owner.IsPlayerOwnerObject())
                api.SetNextAIState(AIStateTypes.SkillFury);
            else
                api.SetAiState(AIStateTypes.SkillFury, skipCheckSkillAvailable: true);
        }
    }

    /// <summary>The work values are pairs of a bit and 1 to grant it; the newest state replaces what an older one granted.</summary>
    private sealed class SpecialSkillHandler : StateHandler
    {
        public override void AddRef(StateData row)
        {
            base.AddRef(row);
            // Must run before Row is exchanged, because the bits to undo are read from the old
            // row; OnAdd then reads the new one.
            OnRemove();
            Row = row;
            OnAdd();
        }

        protected override void SetLocks(bool isOn)
        {
            var values = Row.WorkValues;
            // A pair with 1 sets its bit on arrival and clears it at the end; any other second
            // value does the reverse. With "3/1/5/0", arrival sets 8 and clears 32, and removal
            // clears 8 and sets 32. A last value without a partner is skipped.
            for (var i = 0; i + 1 < values.Length; i += 2)
                Data.SpecialSkill.Lock((SpecialSkillType)(1u << values[i]), isOn == (values[i + 1] == 1));
        }
    }
}

/// <summary>What every kind of stun does, whichever bits it locks.</summary>
public static class Stuns
{
    /// <summary>
    /// The two locks change in every case; only the visible part, the AI state, depends on the
    /// controller and on what the actor is doing.
    /// </summary>
    public static void Set(LivingObject actor, ActionLockType action, MoveLockType move, bool isOn)
    {
        // The states of an actor that is being destroyed end, too. Who is in the air flies on.
        var controller = actor.Controllers.BController;
        var isShown = controller.Exists() && controller.AIState != AIStateTypes.WingFly;
        actor.LivingData.ActionLock.Lock(action, isOn);
        actor.LivingData.MoveLock.Lock(move, isOn);
        if (!isShown)
            return;

        if (isOn)
        {
            controller.SetActionCancelable(true);
            controller.API.SetAiState(AIStateTypes.Stun);
        }
        else if (controller.AIState == AIStateTypes.Stun)
        {
            // Who was struck down meanwhile gets up in his own time.
            controller.API.SetAiState(AIStateTypes.Idle);
        }
    }
}
