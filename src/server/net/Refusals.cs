using System.Reflection;
using BNLib;

namespace Server;

/// <summary>Makes replies that carry nothing but a result code.</summary>
internal static class Refusals
{
    private static readonly Assembly Messages = typeof(Packet).Assembly;

    public static Packet Create(Type reply, E_RESULT reason)
    {
        var message = (Packet)Activator.CreateInstance(reply)!;
        (ResultOf(reply) ?? throw new ArgumentException($"{reply.Name} has no result code.")).SetValue(message, reason);
        return message;
    }

    /// <summary>A reply bears its request's name and has a result code. Null for a request that expects none.</summary>
    public static Packet? For(CSID request)
    {
        var name = "SC" + request.ToString()["CS".Length..];
        var reply = Messages.GetType(name) ?? Messages.GetType(name.Replace("Request", "Response", StringComparison.Ordinal));
        return reply is not null && ResultOf(reply) is not null ? Create(reply, E_RESULT.FAILED) : null;
    }

    private static FieldInfo? ResultOf(Type reply) => reply.GetFields().FirstOrDefault(field => field.FieldType == typeof(E_RESULT));
}
