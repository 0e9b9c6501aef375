/*
 * Checks small value types and helpers that need no running scene: lock flags, clamped numbers,
 * curves, comparison chains and toggles, and values parsed from text. Each test builds its own
 * objects and shares no state with the others.
 */
using System.Numerics;

namespace Tests.Core;

public class SmallTypeTests
{
    private enum Reason : byte
    {
        Dialog = 1,
        Cutscene = 2,
    }

    [Fact]
    public void A_behaviour_is_locked_while_any_reason_remains()
    {
        var flag = new BehaveiorFlag<Reason>();
        var told = new List<(bool, uint)>();
        flag.OnLockEvent += (locked, reasons) => told.Add((locked, reasons));

        flag.Lock(Reason.Dialog);
        flag.Lock(Reason.Cutscene);
        flag.Unlock(Reason.Dialog);
        flag.Unlock(Reason.Dialog);
        Assert.True(flag.LockFlagEquals(Reason.Cutscene));
        flag.Clear();
        Assert.True(flag.IsUnlock);
        // The event carries the reasons that remain: 1, then 1 + 2 = 3, then 2. Unlocking a reason
        // already gone still reports, but Clear does not, hence four entries.
        Assert.Equal([(true, 1u), (true, 3u), (true, 2u), (true, 2u)], told);
    }

    [Fact]
    public void A_clamped_number_stops_at_its_limits()
    {
        var number = new ClampNumber();
        number.Initialize(0, 100);
        // The number starts at its upper limit.
        Assert.Equal(100f, number);
        // 100 - 150 stops at 0 and the excess is forgotten; otherwise adding 30 would give -20.
        number.MoveValue(-150);
        number.MoveValue(30);
        Assert.Equal(30f, number);
    }

    [Fact]
    public void Curves_pass_through_their_ends()
    {
        Vector3 a = new(3, 1, 4), b = new(1, 5, 9), c = new(2, 6, 5), d = new(3, 5, 8);
        // The curve runs from the second point to the third; the outer two only shape it.
        Assert.Equal((b, c), (CurveUtil.CatmullRom(0, a, b, c, d), CurveUtil.CatmullRom(1, a, b, c, d)));
        // The weights at one half are 0.25, 0.5 and 0.25, so X is 0.5 + 0.5 and Y is 0.5.
        Assert.Equal(new Vector3(1, 0.5f, 0), CurveUtil.Bezier(0.5f, Vector3.Zero, new(1, 1, 0), new(2, 0, 0)));
    }

    [Fact]
    public void A_chain_breaks_ties_in_its_order()
    {
        // Kept in variables because the chain finds an entry again by the delegate or comparer it
        // was given.
        Comparison<string> byLength = (left, right) => left.Length - right.Length;
        Comparison<string> byLetter = string.CompareOrdinal;
        var chain = CompareChain<string>.Create(byLength)!.Add(StringComparer.Ordinal).Add(byLetter);
        List<string> words = ["bb", "c", "aa"];

        words.Sort(chain);
        Assert.Equal(["c", "aa", "bb"], words);
        // With letters compared first, length no longer matters and "c" goes to the end.
        Assert.True(chain.Move(byLetter, 0));
        words.Sort(chain);
        Assert.Equal(["aa", "bb", "c"], words);

        Assert.True(chain.Remove(StringComparer.Ordinal));
        Assert.False(chain.Move(StringComparer.Ordinal, 0));
        Assert.Null(CompareChain<string>.Create(Array.Empty<Comparison<string>>()));
    }

    [Fact]
    public void A_toggle_switches_between_two_orders()
    {
        var toggle = CompareToggle<int>.Create((left, right) => left - right, (left, right) => right - left, false, "Level")!;
        // Starting with false selects the second, descending order; Toggle returns the new state.
        Assert.True(toggle.Compare(1, 2) > 0);
        Assert.True(toggle.Toggle());
        Assert.True(toggle.Compare(1, 2) < 0);
    }

    [Fact]
    public void A_raw_value_reads_as_what_is_asked_for()
    {
        Assert.Equal(12, new GenericValue<string, int>(" 12 ").Value);
        Assert.Equal(1.5f, new GenericValue<string, float>("1.5").Value);
        Assert.True(new GenericValue<string, bool>("TRUE").Value);
        Assert.Equal(Reason.Cutscene, new GenericValue<string, Reason>("CUTSCENE").Value);
        // The text is parsed in the constructor, so unreadable text fails there and not when Value
        // is read.
        Assert.Throws<FormatException>(() => new GenericValue<string, int>("1.5"));
        Assert.Throws<FormatException>(() => new GenericValue<string, bool>("1"));
    }
}
