/*
 * Turns objects into bytes and back by reflection, with one format for each type. Make chooses the
 * format and Of keeps it; formats of composite types ask Of for those of their parts whenever they
 * read, write or tell their shape. DataAsset enters through AssetFormat, which labels each field
 * so that unknown ones can be skipped, while everything nested below carries no labels and relies
 * on the shape having matched. Each Read must therefore take exactly what its Write puts out.
 * Streams must be seekable, since lengths are filled in afterwards and null checks step back.
 */
using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How a type's values stand in a data file. Made once for each type, from its fields.</summary>
internal abstract class DataFormat
{
    private static readonly ConcurrentDictionary<Type, DataFormat> Formats = new();
    private static readonly Type[] PlainTypes = [typeof(Color), typeof(Rect), typeof(DateTime), typeof(TimeSpan)];

    /// <summary>Tells types apart whose values lie differently in the file.</summary>
    public abstract string Shape { get; }

    public abstract void Write(BinaryWriter writer, object? value);

    /// <param name="old">What the field holds already; a collection there is filled, so it keeps its way of comparing.</param>
    public abstract object? Read(BinaryReader reader, object? old = null);

    /// <summary>
    /// Threads may make the same format at once; GetOrAdd gives them all the one that was stored
    /// first. A type that Make refuses is not stored and throws again at the next call.
    /// </summary>
    public static DataFormat Of(Type type) => Formats.TryGetValue(type, out var known) ? known : Formats.GetOrAdd(type, Make(type));

    /// <summary>A count that the rest of the file can hold, each item taking a byte at least.</summary>
    protected static int ReadCount(BinaryReader reader)
    {
        // This only bounds the allocation. With 8 bytes left, 9 items are refused, but 8 items of
        // four bytes pass and fail later, when the stream runs out.
        var count = reader.ReadInt32();
        var left = reader.BaseStream.Length - reader.BaseStream.Position;
        return count >= 0 && count <= left ? count : throw new FormatException($"{count} items in {left} bytes");
    }

    /// <summary>
    /// The order of the tests matters: RecordFormat comes last because it would take whatever the
    /// others leave, texts included.
    /// </summary>
    private static DataFormat Make(Type type)
    {
        if (type == typeof(string))
            return new TextFormat();
        if (IsPlain(type))
            return New(typeof(PlainFormat<>), type);
        // Both write a count and then the items, with the same shape; the plain one merely copies
        // them as a block. CollectionFormat does likewise, so a field changed from int[] to List
        // of int still reads its older files.
        if (type.IsSZArray)
            return New(IsPlain(type.GetElementType()!) ? typeof(PlainArrayFormat<>) : typeof(ArrayFormat<>), type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(KeyValuePair<,>))
            return New(typeof(PairFormat<,>), type.GetGenericArguments());
        // For a dictionary the item is a KeyValuePair, which PairFormat handles.
        if (ItemOf(type) is { } item)
            return New(typeof(CollectionFormat<,>), type, item);
        if (type.IsSubclassOf(typeof(DataAsset)))
            return new AssetFormat(type);
        // Interfaces count as abstract too, so a field must be declared with a class that can be
        // made.
        if (type.IsAbstract || typeof(Delegate).IsAssignableFrom(type) || typeof(EngineObject).IsAssignableFrom(type))
            throw new NotSupportedException($"a data file cannot hold a {type.Name}; mark the field [NotKept]");
        return new RecordFormat(type);
    }

    /// <summary>
    /// Values of these types are copied as raw memory, so a type added here must hold no
    /// references.
    /// </summary>
    private static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || PlainTypes.Contains(type) || type.Namespace == typeof(Vector3).Namespace && type.IsValueType;

    /// <summary>The items of a collection that can be made empty and filled; null for anything else.</summary>
    private static Type? ItemOf(Type type) => type.GetConstructor([]) is null ? null : type.GetInterfaces()
        .FirstOrDefault(face => face.IsGenericType && face.GetGenericTypeDefinition() == typeof(ICollection<>))?.GetGenericArguments()[0];

    private static DataFormat New(Type format, params Type[] arguments) =>
        (DataFormat)Activator.CreateInstance(format.MakeGenericType(arguments))!;

    private sealed class TextFormat : DataFormat
    {
        public override string Shape => "text";

        public override void Write(BinaryWriter writer, object? value)
        {
            // The flag keeps null and an empty text apart: null is a single 0 byte, an empty text
            // a 1 and a length of 0.
            writer.Write(value is not null);
            if (value is not null)
                writer.Write((string)value);
        }

        public override object? Read(BinaryReader reader, object? old) => reader.ReadBoolean() ? reader.ReadString() : null;
    }

    private sealed class PlainFormat<T> : DataFormat where T : unmanaged
    {
        /// <summary>
        /// An enumeration goes by its underlying type, such as Int32, so it may be renamed, but
        /// renumbering its members changes what existing files mean.
        /// </summary>
        public override string Shape => (typeof(T).IsEnum ? Enum.GetUnderlyingType(typeof(T)) : typeof(T)).Name;

        public override void Write(BinaryWriter writer, object? value)
        {
            var plain = (T)value!;
            writer.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(ref plain)));
        }

        public override object? Read(BinaryReader reader, object? old)
        {
            var value = default(T);
            // Going past the reader is possible because BinaryReader does not read ahead. A stream
            // that ends too soon throws, which DataAsset.Read reports as damage.
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(new Span<T>(ref value)));
            return value;
        }
    }

    private sealed class PlainArrayFormat<T> : DataFormat where T : unmanaged
    {
        public override string Shape => $"[{Of(typeof(T)).Shape}]";

        public override void Write(BinaryWriter writer, object? value)
        {
            var items = (T[]?)value;
            // Null is written as a count of -1, and the span of a null array is empty, so nothing
            // follows it.
            writer.Write(items?.Length ?? -1);
            writer.Write(MemoryMarshal.AsBytes(items.AsSpan()));
        }

        public override object? Read(BinaryReader reader, object? old)
        {
            if (IsNull(reader))
                return null;

            var items = new T[ReadCount(reader)];
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
            return items;
        }
    }

    private sealed class ArrayFormat<T> : DataFormat
    {
        public override string Shape => $"[{Of(typeof(T)).Shape}]";

        public override void Write(BinaryWriter writer, object? value)
        {
            var items = (T[]?)value;
            writer.Write(items?.Length ?? -1);
            var format = Of(typeof(T));
            foreach (var item in items ?? [])
                format.Write(writer, item);
        }

        public override object? Read(BinaryReader reader, object? old)
        {
            if (IsNull(reader))
                return null;

            var items = new T[ReadCount(reader)];
            var format = Of(typeof(T));
            for (var i = 0; i < items.Length; i++)
                items[i] = (T)format.Read(reader)!;
            return items;
        }
    }

    private sealed class CollectionFormat<TCollection, T> : DataFormat where TCollection : class, ICollection<T>, new()
    {
        public override string Shape => $"[{Of(typeof(T)).Shape}]";

        public override void Write(BinaryWriter writer, object? value)
        {
            var items = (TCollection?)value;
            writer.Write(items?.Count ?? -1);
            var format = Of(typeof(T));
            foreach (var item in items ?? [])
                format.Write(writer, item);
        }

        public override object? Read(BinaryReader reader, object? old)
        {
            if (IsNull(reader))
                return null;

            // Only fields pass an old value; a collection inside another collection is made new
            // and compares in the default way.
            var items = (TCollection?)old ?? [];
            // Items that the constructor put in would otherwise mix with those of the file, and a
            // dictionary would throw on a key it already has.
            items.Clear();
            var format = Of(typeof(T));
            for (var left = ReadCount(reader); left > 0; left--)
                items.Add((T)format.Read(reader)!);
            return items;
        }
    }

    private sealed class PairFormat<TKey, TValue> : DataFormat
    {
        public override string Shape => $"{Of(typeof(TKey)).Shape}:{Of(typeof(TValue)).Shape}";

        public override void Write(BinaryWriter writer, object? value)
        {
            var pair = (KeyValuePair<TKey, TValue>)value!;
            Of(typeof(TKey)).Write(writer, pair.Key);
            Of(typeof(TValue)).Write(writer, pair.Value);
        }

        /// <summary>
        /// Arguments are evaluated from left to right, so the key is read first, as it was written.
        /// </summary>
        public override object Read(BinaryReader reader, object? old) =>
            new KeyValuePair<TKey, TValue>((TKey)Of(typeof(TKey)).Read(reader)!, (TValue)Of(typeof(TValue)).Read(reader)!);
    }

    /// <summary>A record inside the file: its fields one after the other.</summary>
    private sealed class RecordFormat(Type type) : DataFormat
    {
        private readonly FieldInfo[] fields = FieldsOf(type, typeof(object));

        /// <summary>
        /// Holds types but no names, as in "(Int32,text)". Renaming a field of a record does no
        /// harm; adding, removing or retyping one changes the shape, and the asset's whole field is
        /// then skipped. Swapping two fields of the same type goes unnoticed and swaps their
        /// values.
        /// </summary>
        public override string Shape => $"({string.Join(',', fields.Select(static part => Of(part.FieldType).Shape))})";

        public override void Write(BinaryWriter writer, object? value)
        {
            writer.Write(value is not null);
            if (value is null)
                return;

            foreach (var field in fields)
                Of(field.FieldType).Write(writer, field.GetValue(value));
        }

        public override object? Read(BinaryReader reader, object? old)
        {
            if (!reader.ReadBoolean())
                return null;

            // A class needs a constructor without parameters, public or not. It runs the field
            // initializers, whose collections are then filled below. A struct stays boxed here, so
            // SetValue changes this very record and not a copy.
            var record = Activator.CreateInstance(type, nonPublic: true)!;
            foreach (var field in fields)
                field.SetValue(record, Of(field.FieldType).Read(reader, field.GetValue(record)));
            return record;
        }
    }

    /// <summary>The whole file: each field with its name, shape and length, so that old and new classes read each other's files.</summary>
    private sealed class AssetFormat(Type type) : DataFormat
    {
        /// <summary>
        /// Stops below DataAsset: what it and its own bases declare is not written.
        /// </summary>
        private readonly FieldInfo[] fields = FieldsOf(type, typeof(DataAsset));

        public override string Shape => type.Name;

        public override void Write(BinaryWriter writer, object? value)
        {
            writer.Write(fields.Length);
            foreach (var field in fields)
            {
                var format = Of(field.FieldType);
                writer.Write(field.Name);
                writer.Write(format.Shape);
                var start = writer.BaseStream.Position;
                // Holds the place of the length, which is known only after the value is written.
                // With start at 40 and a value of 12 bytes, end is 60 and the length 60 - 40 - 8 =
                // 12.
                writer.Write(0L);
                format.Write(writer, field.GetValue(value));
                var end = writer.BaseStream.Position;
                writer.BaseStream.Position = start;
                writer.Write(end - start - sizeof(long));
                // Back to the end, or the next field would overwrite this value.
                writer.BaseStream.Position = end;
            }
        }

        public override object Read(BinaryReader reader, object? old)
        {
            var asset = Activator.CreateInstance(type, nonPublic: true)!;
            for (var left = ReadCount(reader); left > 0; left--)
            {
                var name = reader.ReadString();
                var shape = reader.ReadString();
                var length = reader.ReadInt64();
                var end = reader.BaseStream.Position + length;
                if (length < 0 || end > reader.BaseStream.Length)
                    throw new FormatException($"{name} is cut off");

                // Both name and shape must match. A field that was Int32 and is now Int64 is
                // passed over and keeps what the constructor gave it.
                if (Array.Find(fields, field => field.Name == name) is { } known && Of(known.FieldType).Shape == shape)
                    known.SetValue(asset, Of(known.FieldType).Read(reader, known.GetValue(asset)));
                // Done for skipped fields and read ones alike, so that the next name is found
                // where it begins.
                reader.BaseStream.Position = end;
            }
            return asset;
        }
    }

    private static bool IsNull(BinaryReader reader)
    {
        if (reader.ReadInt32() == -1)
            return true;

        // Steps back over the count, so that ReadCount can read and check the same four bytes.
        reader.BaseStream.Position -= sizeof(int);
        return false;
    }

    private static FieldInfo[] FieldsOf(Type type, Type top)
    {
        var fields = new List<FieldInfo>();
        // Climbs class by class, because reflection does not list a base's private fields for a
        // derived type. Inserting at the front puts the fields of bases first.
        for (var level = type; level is not null && level != top && level != typeof(ValueType); level = level.BaseType)
        {
            // GetFields promises no order, but records are read by position alone; sorting by
            // token gives writer and reader the same one. The backing fields of automatic
            // properties are among them.
            fields.InsertRange(0, level
                .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => !field.IsDefined(typeof(NotKeptAttribute)))
                .OrderBy(field => field.MetadataToken));
        }
        return [.. fields];
    }
}
