using System.Collections;
using Engine;

/// <summary>Events that are played one after the other.</summary>
public static class EventCoroutine
{
    public interface INode
    {
        /// <summary>It may start now. Those behind it wait until then.</summary>
        bool Check();

        /// <summary>Plays it to its end.</summary>
        IEnumerator Excute();
    }

    public sealed class Processor
    {
        private readonly Queue<(INode Node, Intent Intent)> m_eventQueue = [];
        private Routine? m_eventProcessCo, m_event;

        public void Push(INode node)
        {
            m_eventQueue.Enqueue((node, Intent.Current));
            if (m_eventProcessCo is not { IsRunning: true })
                m_eventProcessCo = GameApp.RequestStartCoroutine(CO_Process());
        }

        /// <summary>Drops those that wait, and ends the one that plays.</summary>
        public void Clear()
        {
            m_eventProcessCo?.Stop();
            m_event?.Stop();
        }

        // Each event has a routine of its own, so that one that fails ends only itself.
        private IEnumerator CO_Process()
        {
            try
            {
                while (m_eventQueue.TryDequeue(out var next))
                    yield return m_event = Begin(next.Node, next.Intent);
            }
            finally
            {
                // A logout ends it early, and the next player has other events.
                m_eventQueue.Clear();
            }
        }

        private static Routine Begin(INode node, Intent intent)
        {
            using var scope = intent.Resume();
            return GameApp.RequestStartCoroutine(Play(node));
        }

        private static IEnumerator Play(INode node)
        {
            var pause = Wait.Seconds(0.1f);
            while (!node.Check())
                yield return pause;
            yield return node.Excute();
        }
    }
}
