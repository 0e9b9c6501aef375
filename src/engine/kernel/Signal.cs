using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>What a template binds to an event: an operation of a component, with an optional constant.</summary>
public readonly record struct SignalBinding(Component Target, string Operation, string? Constant);

/// <summary>An event of a widget: listeners added by code, and operations that the template binds.</summary>
public abstract class SignalBase
{
    private protected readonly List<SignalBinding> Bindings = [];

    public IReadOnlyList<SignalBinding> Bound => Bindings;

    /// <summary>Binds an operation by name; false when the class has none that fits.</summary>
    public bool Bind(Component target, string operation, string? constant)
    {
        if (!CanBind(target, operation, constant))
            return false;

        Bindings.Add(new(target, operation, constant));
        Changed();
        return true;
    }

    internal SignalBase Copy(Dictionary<EngineObject, EngineObject> copies)
    {
        var copy = (SignalBase)Activator.CreateInstance(GetType())!;
        foreach (var binding in Bindings)
            copy.Bindings.Add(binding with { Target = (Component)copies.GetValueOrDefault(binding.Target, binding.Target) });
        return copy;
    }

    private protected abstract bool CanBind(Component target, string operation, string? constant);

    private protected abstract void Changed();

    /// <summary>The operation of that name whose parameters are those given; the one in the most derived class.</summary>
    private protected static MethodInfo? Find(Component target, string operation, params Type[] parameters)
    {
        for (var level = target.GetType(); level is not null && level != typeof(Component); level = level.BaseType)
        {
            const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            if (level.GetMethod(operation, Own, parameters) is { } method)
                return method;
        }
        return null;
    }

    /// <summary>An operation may also return something, as that of the back key does.</summary>
    private protected static Action ToAction(MethodInfo method, Component target) => method.ReturnType == typeof(void)
        ? method.CreateDelegate<Action>(target)
        : () => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, null, CultureInfo.InvariantCulture);

    /// <summary>An operation with one parameter that the constant can be read as, called with it.</summary>
    private protected static Action? WithConstant(Component target, string operation, string constant)
    {
        for (var level = target.GetType(); level is not null && level != typeof(Component); level = level.BaseType)
        {
            foreach (var method in level.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (method.Name != operation || method.GetParameters() is not [var parameter])
                    continue;

                if (TryRead(constant, parameter.ParameterType, target, out var value))
                    return () => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, [value], CultureInfo.InvariantCulture);
            }
        }
        return null;
    }

    private static bool TryRead(string text, Type type, Component target, out object? value)
    {
        value = null;
        if (type == typeof(string))
            value = text;
        else if (type.IsEnum)
            return Enum.TryParse(type, text, out value);
        else if (type == typeof(SceneObject))
            value = target.Owner.Root.FindBelow(text);
        else if (type.IsPrimitive)
        {
            try
            {
                value = Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            }
            catch (Exception exception) when (exception is FormatException or OverflowException or InvalidCastException)
            {
                return false;
            }
        }
        return value is not null;
    }
}

/// <summary>What events with and without a value share: they call what the template binds, then what code added.</summary>
public abstract class SignalBase<TListener> : SignalBase where TListener : Delegate
{
    private readonly List<TListener> listeners = [];
    private TListener[]? calls;

    public int Count => listeners.Count + Bindings.Count;

    /// <summary>As it is now; a listener may add and remove others while it is called.</summary>
    private protected TListener[] Calls => calls ??= [.. Bindings.Select(Call), .. listeners];

    public void Add(TListener listener)
    {
        listeners.Add(listener);
        Changed();
    }

    public void Remove(TListener listener)
    {
        listeners.Remove(listener);
        Changed();
    }

    /// <summary>Takes away what code added; what the template binds stays.</summary>
    public void Clear()
    {
        listeners.Clear();
        Changed();
    }

    private protected sealed override void Changed() => calls = null;

    private protected abstract TListener Call(SignalBinding binding);
}

/// <summary>An event without a value: a click.</summary>
public sealed class Signal : SignalBase<Action>
{
    /// <summary>Calls what was there when it began; one that throws costs only itself.</summary>
    public void Raise()
    {
        foreach (var call in Calls)
        {
            try
            {
                call();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, call.Target as EngineObject);
            }
        }
    }

    private protected override bool CanBind(Component target, string operation, string? constant) =>
        constant is null ? Find(target, operation) is not null : WithConstant(target, operation, constant) is not null;

    private protected override Action Call(SignalBinding binding)
    {
        var call = binding.Constant is null
            ? ToAction(Find(binding.Target, binding.Operation)!, binding.Target)
            : WithConstant(binding.Target, binding.Operation, binding.Constant)!;
        return () =>
        {
            if (binding.Target.Exists())
                call();
        };
    }
}

/// <summary>An event that brings a value: a slider's new place.</summary>
public sealed class Signal<T> : SignalBase<Action<T>>
{
    /// <inheritdoc cref="Signal.Raise"/>
    public void Raise(T value)
    {
        foreach (var call in Calls)
        {
            try
            {
                call(value);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, call.Target as EngineObject);
            }
        }
    }

    private protected override bool CanBind(Component target, string operation, string? constant) => constant is null
        ? Find(target, operation, typeof(T)) is not null || Find(target, operation) is not null
        : WithConstant(target, operation, constant) is not null;

    private protected override Action<T> Call(SignalBinding binding)
    {
        var call = binding switch
        {
            { Constant: { } constant } => Ignoring(WithConstant(binding.Target, binding.Operation, constant)!),
            _ when Find(binding.Target, binding.Operation, typeof(T)) is { } method => method.CreateDelegate<Action<T>>(binding.Target),
            _ => Ignoring(ToAction(Find(binding.Target, binding.Operation)!, binding.Target)),
        };
        return value =>
        {
            if (binding.Target.Exists())
                call(value);
        };
    }

    private static Action<T> Ignoring(Action action) => _ => action();
}
