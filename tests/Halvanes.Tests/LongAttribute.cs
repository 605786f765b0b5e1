using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;

namespace Halvanes.Tests;

/// <summary>These tests take longest: they begin before all others, so that no core waits for them at the end.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class LongAttribute : Attribute, IApplyToTest
{
    public void ApplyToTest(Test test) => test.Properties.Set(PropertyNames.Order, 0);
}
