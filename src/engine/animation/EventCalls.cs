/*
 * Turns the name in a clip event into method calls on components, with reflection only when a pair
 * of component type and name is first met. Send raises the animator's signal, then asks Find for a
 * delegate for each component; on a miss, Make searches the class hierarchy and Bind wraps a
 * method that fits. The results stay in one static table that all animators share.
 */
using System.Reflection;

namespace Engine;

/// <summary>
/// Brings clip events to the operations that they name. An operation takes the <see cref="ClipEvent"/>, or one of its
/// values, or nothing; of two with the same name, the one that takes something.
/// </summary>
internal static class EventCalls
{
    /// <summary>
    /// Null is kept too, so a type without the operation is searched only once.
    /// </summary>
    private static readonly Dictionary<(Type, string), Action<Component, ClipEvent>?> Calls = [];

    /// <summary>Calls every component of the animator's object that has the operation, enabled or not.</summary>
    public static void Send(in ClipEvent moment)
    {
        var animator = moment.Animator;
        animator.OnEvent.Raise(moment);
        var components = animator.Owner.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            // Caught per component, so that one failing operation does not keep the event from the
            // rest.
            try
            {
                Find(component.GetType(), moment.Name)?.Invoke(component, moment);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
    }

    private static Action<Component, ClipEvent>? Find(Type type, string name)
    {
        if (!Calls.TryGetValue((type, name), out var call))
            Calls.Add((type, name), call = Make(type, name));
        return call;
    }

    private static Action<Component, ClipEvent>? Make(Type type, string name)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Goes from the most derived class upwards, one level at a time, because reflection on a
        // derived type does not list the private methods of its bases.
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
        {
            // Bind is closed over the level that declares the method, since its delegate takes the
            // instance as a first argument of that type.
            var bind = typeof(EventCalls).GetMethod(nameof(Bind), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(level)
                .CreateDelegate<Func<MethodInfo, Action<Component, ClipEvent>?>>();
            var methods = level.GetMember(name, MemberTypes.Method, Own).Cast<MethodInfo>().Where(static method => method.ReturnType == typeof(void));
            // With overloads of 2, 1 and 0 parameters, Bind refuses the first with null and the
            // second is taken if its type fits, else the third.
            if (methods.OrderByDescending(static method => method.GetParameters().Length).Select(bind).FirstOrDefault(static call => call is not null) is { } found)
                return found;
        }
        return null;
    }

    private static Action<Component, ClipEvent>? Bind<T>(MethodInfo method) where T : Component
    {
        var taken = Array.ConvertAll(method.GetParameters(), static parameter => parameter.ParameterType);
        if (taken is [])
        {
            var call = method.CreateDelegate<Action<T>>();
            return (component, _) => call((T)component);
        }
        // Types must match exactly: a long or object parameter gets null.
        return taken.Length > 1 ? null
            : taken[0] == typeof(ClipEvent) ? Take<T, ClipEvent>(method, static moment => moment)
            : taken[0] == typeof(int) ? Take<T, int>(method, static moment => moment.Int)
            : taken[0] == typeof(float) ? Take<T, float>(method, static moment => moment.Float)
            : taken[0] == typeof(string) ? Take<T, string>(method, static moment => moment.Text)
            : null;
    }

    private static Action<Component, ClipEvent> Take<T, TValue>(MethodInfo method, Func<ClipEvent, TValue> read) where T : Component
    {
        var call = method.CreateDelegate<Action<T, TValue>>();
        return (component, moment) => call((T)component, read(moment));
    }
}
