using System.Collections;
using Engine;

/// <summary>Waits that a routine yields as one: they pass one after the other.</summary>
public class InstructionSequence : IEnumerator
{
    private readonly List<object> m_Instructions;
    private int m_InstructionIndex = -1;

    public InstructionSequence() => m_Instructions = [];

    public InstructionSequence(int capacity) => m_Instructions = new(capacity);

    public InstructionSequence(IEnumerable<object> collection) => m_Instructions = [.. collection];

    public object Current => m_Instructions[m_InstructionIndex];

    public void AddInstruction(Wait instruction) => m_Instructions.Add(instruction);

    public void AddInstruction(Routine instruction) => m_Instructions.Add(instruction);

    public void AddInstruction(IEnumerator instruction) => m_Instructions.Add(instruction);

    public bool MoveNext() => ++m_InstructionIndex < m_Instructions.Count;

    public void Reset() => m_InstructionIndex = -1;
}

/// <summary>Calls a method and waits no longer.</summary>
public sealed class MethodInvoke(Action? method) : Wait
{
    public override bool KeepWaiting
    {
        get
        {
            method?.Invoke();
            return false;
        }
    }
}

/// <summary>Calls a method after some seconds of game time; the routine that yields it goes on then.</summary>
public sealed class DelayedMethodInvoke : InstructionSequence
{
    public DelayedMethodInvoke(float delay, Action? method) : base(capacity: 2)
    {
        AddInstruction(Wait.Seconds(delay));
        AddInstruction(new MethodInvoke(method));
    }
}
