"""Computes the expected values of IntMathTest.cpp: python3 values.py > Values.txt

Uses integers only, except for the three tables, which are rounded from floating-point functions. Each line has
nine inputs and, after a bar, the expected results.
"""
import math
import random

PI, TURN = 31416, 62832


def cut(a, b):  # truncates toward zero
    if b == 0:
        return 0
    return abs(a) // abs(b) * (1 if (a < 0) == (b < 0) else -1)


def div(a, b):  # rounds halves away from zero
    if b == 0:
        return 0
    return (2 * abs(a) + abs(b)) // (2 * abs(b)) * (1 if (a < 0) == (b < 0) else -1)


def nearest(value):
    return math.floor(abs(value) * 10000 + 0.5) * (1 if value >= 0 else -1)


def step(nom, den):
    return cut(nom * 40960000, den * TURN) % 4096


def sin(nom, den):
    return nearest(math.sin(2 * math.pi * step(nom, den) / 4096))


def cos(nom, den):
    return nearest(math.cos(2 * math.pi * step(nom, den) / 4096))


def acos(nom, den):
    return nearest(math.acos((min(max(div(512 * nom, den) + 512, 0), 1024) - 512) / 512))


def atan2(y, x):
    longer = max(abs(y), abs(x))
    first = nearest(math.atan2(div(127 * abs(y), longer), div(127 * abs(x), longer)))
    upper = first if x >= 0 else PI - first
    return upper if y >= 0 else -upper


def length(v):
    return math.isqrt(sum(side * side for side in v))


def fit(v, size, fine=100):
    whole = length([side * fine for side in v])
    return [div(side * fine * size, whole) for side in v]


def cross(a, b):
    return [div(a[i - 2] * b[i - 1] - a[i - 1] * b[i - 2], 1000) for i in range(3)]


def dot(a, b):
    return sum(p * q for p, q in zip(a, b))


def turned(v, degree):
    s, c = sin(degree * PI, 1800000), cos(degree * PI, 1800000)
    return fit([div(v[0] * c + v[2] * s, 10000), 0, div(v[2] * c - v[0] * s, 10000)], 1000)


def meeting(a, way, b, other):
    det = other[1] * way[0] - other[0] * way[1]
    first = a[1] * way[0] - a[0] * way[1]
    second = b[1] * other[0] - b[0] * other[1]
    return [div(first * other[i] - second * way[i], det) for i in range(2)]


def results(a, b, n, d, degree):
    yield from [div(a[0], b[0]), div(a[1] * a[1], b[1]), math.isqrt(abs(a[0] * b[1])), length(a)]
    yield from [sin(n, d), cos(n, d), acos(a[0], b[0]), atan2(a[1], a[0])]
    yield from fit(a[:2], 1000)
    yield from fit(a, d)
    yield from [length([side * 128 for side in a]) // 128, *fit(a, 1000, 128)]
    yield from cross(a, b)
    yield from turned(a, degree)
    yield acos(dot(a, b), length(a) * length(b))
    yield from ([div(side * d, length(a[:2])) for side in a[:2]] if dot(a[:2], a[:2]) > d * d else a[:2])
    yield from [p + div((q - p) * n, d) for p, q in zip(a, b)]
    axis = cross([0, 1000, 0], b)
    yield from [div(a[0] * axis[i] + a[1] * (1000 if i == 1 else 0) + a[2] * b[i], 1000) + a[i] for i in range(3)]
    yield from meeting(a[:2], [n, d], b[:2], [degree, a[2]])


def main():
    random.seed(28)
    for _ in range(300):
        size = random.choice([20, 1000, 25000])
        number = lambda: random.choice([-1, 1]) * random.randint(1, size)
        a, b = [number() for _ in range(3)], [number() for _ in range(3)]
        n, d, degree = number(), random.randint(1, size), random.randint(-720, 720)
        print(*a, *b, n, d, degree, "|", *results(a, b, n, d, degree))


main()
