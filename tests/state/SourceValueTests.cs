/*
 * Pins down the rules of SourceValue for registration, order, nested writes and failing listeners,
 * and those of SourceValueManager for moving a listener between values.
 */
namespace Tests.State;

public class SourceValueTests : HostTest
{
    private readonly List<string> calls = [];

    /// <summary>
    /// Notes the call before it runs the action, so a listener that throws still shows up in calls.
    /// </summary>
    private SourceValue<int>.OnValueChangeDelegate Listener(string name, Action? action = null) => (value, _) =>
    {
        calls.Add($"{name}{value}");
        action?.Invoke();
    };

    [Fact]
    public void Listeners_hear_of_every_write_in_their_order()
    {
        var (a, b, c, d) = (Listener("a"), Listener("b"), Listener("c"), Listener("d"));
        var value = new SourceValue<int>(1);
        value.AddListenerDelegate(a, true);
        value.AddListenerDelegate(b, false);
        value.AddListenerDelegate(c, false);
        value.RemoveListenerDelegate(b);
        value.AddListenerDelegate(d, false);
        value.AddListenerDelegate(a, true);
        value.AddListenerDelegate(null, true);
        value.Value = 2;
        value.Value = 2;
        // Adding a with true calls it at once, both times, without a second entry. The place that
        // b left goes to d, hence a, d, c; null is ignored, and writing 2 again is told again.
        Assert.Equal("a1 a1 a2 d2 c2 a2 d2 c2", string.Join(' ', calls));
    }

    [Fact]
    public void Listeners_may_leave_write_and_fail_while_they_are_told()
    {
        var value = new SourceValue<int>();
        // Kept in a variable because removal needs the same delegate.
        var last = Listener("last");
        value.AddListenerDelegate(Listener("fails", () => throw new InvalidOperationException()), false);
        value.AddListenerDelegate(Listener("writes", () => { if (value.Value == 1) value.Value = 2; }), false);
        value.AddListenerDelegate(Listener("removes", () => value.RemoveListenerDelegate(last)), false);
        value.AddListenerDelegate(last, false);
        value.Value = 1;
        // Writing 2 inside the round for 1 starts a nested round, in which the listener that threw
        // is no longer called. That round removes last; the outer one then goes on with the
        // current value, which gives the second removes2.
        Assert.Equal("fails1 writes1 writes2 removes2 removes2", string.Join(' ', calls));
    }

    [Fact]
    public void A_managed_listener_hears_one_holder_at_a_time()
    {
        var (first, second) = (new SourceValue<int>(1), new SourceValue<int>(2));
        var listener = Listener("a");
        SourceValueManager<int>.Bind(listener, first, false);
        // Binding to second ends the binding to first, so the 3 is not heard.
        SourceValueManager<int>.Bind(listener, second, true);
        first.Value = 3;
        second.Value = 4;
        SourceValueManager<int>.Unbind(listener);
        second.Value = 5;
        Assert.Equal("a2 a4", string.Join(' ', calls));
    }
}
