using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>
/// Brings clip events to the operations that they name. An operation takes the <see cref="ClipEvent"/>, or one of its
/// values, or nothing; of two with the same name, the one that takes something.
/// </summary>
internal static class EventCalls
{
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
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
        {
            var methods = level.GetMember(name, MemberTypes.Method, Own).Cast<MethodInfo>();
            foreach (var method in methods.OrderByDescending(static method => method.GetParameters().Length))
            {
                var component = Expression.Parameter(typeof(Component));
                var moment = Expression.Parameter(typeof(ClipEvent));
                var arguments = method.GetParameters() switch
                {
                    [] => [],
                    [var only] when ValueFor(only.ParameterType, moment) is { } value => [value],
                    _ => (Expression[]?)null,
                };
                if (arguments is null)
                    continue;

                var body = Expression.Call(Expression.Convert(component, level), method, arguments);
                return Expression.Lambda<Action<Component, ClipEvent>>(body, component, moment).Compile();
            }
        }
        return null;
    }

    private static Expression? ValueFor(Type type, ParameterExpression moment) =>
        type == typeof(ClipEvent) ? moment
        : type == typeof(int) ? Expression.Property(moment, nameof(ClipEvent.Int))
        : type == typeof(float) ? Expression.Property(moment, nameof(ClipEvent.Float))
        : type == typeof(string) ? Expression.Property(moment, nameof(ClipEvent.Text))
        : null;
}
