/*
 * Checks how XAction keeps and calls its listeners when they are added, removed or raised again
 * during a raise. The listeners append a letter to one shared buffer, so the order and number of
 * calls can be read as a string. xUnit makes a new instance for each test, so the action and the
 * buffer start empty.
 */
using System.Text;

namespace Tests.Core;

public class XActionTests
{
    private readonly XAction changed = new();
    private readonly StringBuilder calls = new();

    [Fact]
    public void Listeners_may_come_and_go_while_they_are_called()
    {
        changed.Add(A);
        changed.Add(B);
        changed.Add(C);

        // A removes C and adds D during the first raise, yet C is still called: a raise keeps to
        // the listeners it began with. In the second, Remove(C) returns false, so D is not added
        // twice.
        Assert.Equal("abc", Raise());
        Assert.Equal("abd", Raise());

        void A()
        {
            calls.Append('a');
            if (changed.Remove(C))
                changed.Add(D);
        }
        void B() => calls.Append('b');
        void C() => calls.Append('c');
        void D() => calls.Append('d');
    }

    [Fact]
    public void A_listener_counts_as_often_as_it_was_added()
    {
        var other = new XAction();
        other.Add(B);
        var same = changed + A + B + A + other;

        Assert.Same(changed, same);
        Assert.Equal("abab", Raise());
        changed.Remove(A);
        Assert.Equal("bab", Raise());
        // Remove took out just the first A, but subtracting an action takes out both B's, though
        // it holds B once.
        _ = changed - other;
        Assert.Equal("a", Raise());
        _ = changed - changed;
        Assert.True(changed.IsEmpty());
        Assert.False(changed.Remove(A));
        Assert.False(other.IsEmpty());
    }

    [Fact]
    public void A_failing_listener_ends_the_raise_and_reaches_the_raiser()
    {
        changed.Add(A);
        changed.Add(() => throw new InvalidOperationException("the reason"));
        changed.Add(B);

        Assert.Throws<InvalidOperationException>(changed.Do);
        Assert.Equal("a", calls.ToString());
    }

    [Fact]
    public void A_listener_may_raise_again()
    {
        changed.Add(A);
        changed.Add(Again);
        changed.Add(B);

        Assert.Equal("aabb", Raise());

        void Again()
        {
            // Without this removal the inner raise would call Again endlessly. The inner raise
            // adds "ab" between the outer a and b.
            changed.Remove(Again);
            changed.Do();
        }
    }

    [Fact]
    public void Backward_calls_the_last_first_and_lets_it_remove_itself()
    {
        var done = new XAction<int, int, int>();
        done.Add((_, _, _) => calls.Append('a'));
        done.Add((_, _, _) => calls.Append('b'));
        done.Add(Last);

        done.DoBackward(1, 2, 3);
        done.DoBackward(1, 2, 3);
        Assert.Equal("cbaba", calls.ToString());

        void Last(int a, int b, int c)
        {
            calls.Append('c');
            done.Remove(Last);
        }
    }

    [Fact]
    public void Raising_allocates_nothing_once_warm()
    {
        var moved = new XAction<float>();
        var sum = 0f;
        for (var i = 0; i < 10; i++)
            moved.Add(by => sum += by);

        Assert.Equal(0, Allocations.Of(() => moved.Do(1f)));
        // Shows that the listeners really ran, as an action that calls nobody would allocate
        // nothing either.
        Assert.True(sum > 0);
    }

    private void A() => calls.Append('a');

    private void B() => calls.Append('b');

    private string Raise()
    {
        calls.Clear();
        changed.Do();
        return calls.ToString();
    }
}
