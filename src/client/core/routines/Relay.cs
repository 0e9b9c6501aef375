using System.Collections;
using Engine;

/// <summary>Steps that are taken in turn, round and round, each until its work is complete.</summary>
public abstract class Relay
{
    protected readonly List<Step> m_relays = [];

    protected Relay() => InitRelay();

    /// <summary>Seconds between two looks at the current step.</summary>
    public virtual float UpdateInterval => 1;

    public void Execute() => RelayManager.instance.StartRoutine(CO_Execute());

    /// <summary>Stops all relays.</summary>
    public void Stop() => RelayManager.instance.StopRoutines();

    /// <summary>Fills <see cref="m_relays"/>.</summary>
    protected abstract void InitRelay();

    private IEnumerator CO_Execute()
    {
        for (var index = 0; m_relays.Count > 0;)
        {
            var step = m_relays[index % m_relays.Count];
            if (!step.IsDone)
                step.Execute();
            if (step.IsComplete)
            {
                step.IsDone = false;
                index++;
            }
            yield return Wait.Seconds(UpdateInterval);
        }
    }

    public abstract class Step
    {
        /// <summary>Its work has begun in this round.</summary>
        public bool IsDone { get; set; }

        public abstract bool IsComplete { get; }

        public void Execute()
        {
            OnExecute();
            IsDone = true;
        }

        protected abstract void OnExecute();
    }
}

/// <summary>The relays run on it.</summary>
public sealed class RelayManager : SingletonBehaviour<RelayManager>;
