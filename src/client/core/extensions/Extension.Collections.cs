using System.Runtime.InteropServices;

namespace Brask;

public static partial class Extension
{
    /// <summary>The list with nothing but the items in it; a new one if there was none.</summary>
    public static List<T> Refill<T>(this List<T>? list, ReadOnlySpan<T> items)
    {
        list ??= new(items.Length);
        list.Clear();
        list.AddRange(items);
        return list;
    }

    /// <summary>The value of the key, which is added first when it is missing.</summary>
    public static V AddIfNotContained<K, V>(this Dictionary<K, V> dictionary, K key, V defaultValue) where K : notnull
    {
        ref var value = ref CollectionsMarshal.GetValueRefOrAddDefault(dictionary, key, out var exists);
        if (!exists)
            value = defaultValue;
        return value!;
    }

    /// <summary>The value of the key, made new when it is missing.</summary>
    public static V AddIfNotContained<K, V>(this Dictionary<K, V> dictionary, K key) where K : notnull where V : new()
    {
        if (!dictionary.TryGetValue(key, out var value))
            dictionary.Add(key, value = new V());
        return value;
    }

    public static void RenameKey<K, V>(this Dictionary<K, V> dictionary, K oldKey, K newKey) where K : notnull
    {
        var value = dictionary[oldKey];
        dictionary.Remove(oldKey);
        dictionary[newKey] = value;
    }

    public static void AddRangeIfNotContains<T>(this List<T> list, List<T> items)
    {
        foreach (var item in items)
        {
            if (!list.Contains(item))
                list.Add(item);
        }
    }

    public static bool IsNullOrEmpty<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(false)] this ICollection<T>? collection) =>
        collection is null || collection.Count == 0;

    public static bool IsNullOrEmpty<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(false)] this T[]? array) =>
        array is null || array.Length == 0;

    public static List<T> Swap<T>(this List<T> list, int indexA, int indexB)
    {
        (list[indexA], list[indexB]) = (list[indexB], list[indexA]);
        return list;
    }

    public static T[] Swap<T>(this T[] array, int indexA, int indexB)
    {
        (array[indexA], array[indexB]) = (array[indexB], array[indexA]);
        return array;
    }

    /// <summary>Takes the place of the first item that is the same thing, else comes last.</summary>
    public static void Put<T>(this List<T> list, T item, Predicate<T> isSame)
    {
        if (list.FindIndex(isSame) is >= 0 and var position)
            list[position] = item;
        else
            list.Add(item);
    }

    /// <summary>The first place of the smallest value; −1 without one.</summary>
    public static int IndexOfMin(this float[]? values)
    {
        if (values.IsNullOrEmpty())
            return -1;

        var min = 0;
        for (var i = 1; i < values.Length; i++)
        {
            if (values[min] > values[i])
                min = i;
        }
        return min;
    }

    public static bool HasFlag(this int value, int flag) => (flag & ~value) == 0;

    public static bool HasFlag(this long value, long flag) => (flag & ~value) == 0;
}
