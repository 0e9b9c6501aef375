using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Tweens at places in time, played as one: together they are delayed, looped, stopped and played again. A tween that
/// is put in no longer runs by itself.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly List<Step> steps = [];
    private double end;
    private double position;

    public override double Length
    {
        get
        {
            var length = end;
            foreach (ref readonly var step in CollectionsMarshal.AsSpan(steps))
                length = Math.Max(length, step.Start + step.Tween.Duration);
            return length;
        }
    }

    internal override bool IsAbandoned
    {
        get
        {
            if (base.IsAbandoned)
                return true;

            foreach (ref readonly var step in CollectionsMarshal.AsSpan(steps))
            {
                if (!step.Tween.IsAbandoned)
                    return false;
            }
            return steps.Count > 0;
        }
    }

    /// <summary>Plays it after all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(Length, tween);

    public Sequence AppendPause(float seconds)
    {
        end = Length + Math.Max(0, seconds);
        return this;
    }

    /// <summary>Calls whenever the time comes by on its way forward.</summary>
    public Sequence AppendCall(Action action) => Append(new Moment().WhenComplete(action));

    /// <summary>Plays it some seconds after the beginning of the sequence, whatever else plays then.</summary>
    public Sequence Insert(double seconds, Tween tween)
    {
        tween.Drop();
        var place = steps.Count;
        while (place > 0 && steps[place - 1].Start > seconds)
            place--;
        steps.Insert(place, new Step(Math.Max(0, seconds), tween));
        return this;
    }

    private protected override void Reset()
    {
        // What began last is taken back first: two tweens may share a value.
        for (var i = steps.Count - 1; i >= 0; i--)
            steps[i].Tween.Rewind();
        position = 0;
    }

    private protected override void EndPass(int pass, bool wasBack)
    {
        MoveTo(wasBack ? 0 : Length);
        if (LoopKind != LoopKind.BackAndForth)
            Reset();
    }

    private protected override void Show(int pass, double seconds)
    {
        var length = Length;
        MoveTo(Ease <= Ease.Linear || length <= 0 || double.IsInfinity(length) ? seconds : Ease.At((float)(seconds / length)) * length);
    }

    private void MoveTo(double seconds)
    {
        if (seconds >= position)
        {
            for (var i = 0; i < steps.Count && steps[i].Start <= seconds; i++)
                steps[i].Tween.Seek(seconds - steps[i].Start);
        }
        else
        {
            for (var i = steps.Count - 1; i >= 0; i--)
            {
                if (steps[i].Start <= position)
                    steps[i].Tween.Seek(seconds - steps[i].Start);
            }
        }
        position = seconds;
    }

    private readonly record struct Step(double Start, Tween Tween);

    private sealed class Moment : Tween
    {
        public override double Length => 0;

        private protected override void Reset() { }

        private protected override void Show(int pass, double seconds) { }
    }
}
