/*
 * Raises events with no, one or two arguments through one private loop. Static lambdas get the
 * arguments passed in as a value, two of them as a tuple, so no closure is needed. Listeners run
 * in turn before the call returns.
 */
namespace Brask;

public static partial class Extension
{
    /// <summary>Calls every listener of an event; one that throws is logged and costs only itself.</summary>
    public static void RaiseEach(this Action? listeners) => RaiseEach(listeners, 0, static (listener, _) => listener());

    /// <inheritdoc cref="RaiseEach(Action?)"/>
    public static void RaiseEach<T>(this Action<T>? listeners, T value) =>
        RaiseEach(listeners, value, static (listener, value) => listener(value));

    /// <inheritdoc cref="RaiseEach(Action?)"/>
    public static void RaiseEach<T1, T2>(this Action<T1, T2>? listeners, T1 first, T2 second) =>
        RaiseEach(listeners, (first, second), static (listener, values) => listener(values.first, values.second));

    private static void RaiseEach<TListener, T>(TListener? listeners, T value, Action<TListener, T> call) where TListener : Delegate
    {
        // A null event has nothing to enumerate. Delegates are immutable, so listeners that
        // subscribe or unsubscribe meanwhile don't disturb this round.
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener, value);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }
}
